import './platform/supplied'
import { createPinia } from 'pinia'
import { createApp, watchEffect } from 'vue'
import App from './App.vue'
import { toast } from './components/dialogs'
import { listenToPhone } from './platform/app'
import { loadInstallation } from './platform/installation'
import { hearComposedTexts, keepTypedFieldInSight, putKeyboardAway, showKeyboardBar } from './platform/keyboard'
import { loadStorage, storage } from './platform/storage'
import { takeOverTextSize } from './platform/textSize'
import { listenToHistory } from './screens/history'
import { firstRoute } from './screens/registry'
import { noticePauses } from './screens/pauses'
import {
  close,
  holdsTyped,
  inForeground,
  open,
  pressBack,
  restart,
  screens,
  top,
  touchedAfterHours,
} from './screens/stack'
import { dropLateTaps } from './screens/taps'
import { useSystemSetting } from './store/systemSetting'
import { tellFailure } from './utils/failure'
import { onSessionEnd } from './utils/request'
import './style.css'

function start(): void {
  const app = createApp(App).use(createPinia())
  app.config.errorHandler = (thrown) => tellFailure(thrown)
  addEventListener('unhandledrejection', ({ reason }) => tellFailure(reason))

  // Every size of the app is in rem, so the whole of it follows the text size.
  const setting = useSystemSetting()
  watchEffect(() => (document.documentElement.style.fontSize = `${16 * setting.textSize}px`))

  storage.onFailure(() => toast('手机存储空间不足，设置未能保存'))
  // Several requests can run into the end of a session; one login is enough.
  onSessionEnd(() => {
    if (top()?.route !== firstRoute) void open(firstRoute)
  })
  noticePauses(touchedAfterHours)
  dropLateTaps()
  keepTypedFieldInSight()
  hearComposedTexts()
  void showKeyboardBar()
  listenToHistory(pressBack)
  addEventListener('beforeunload', (event) => holdsTyped() && event.preventDefault())
  function foreground(is: boolean): void {
    if (!is) putKeyboardAway()
    inForeground(is)
  }
  void listenToPhone({ back: () => void pressBack(), foreground })
  // Screens have no address; this opens one from the console or from a test.
  Object.assign(window, { stack: { open, close, screens } })
  console.log('App Launch')
  restart(firstRoute)
  app.mount('#app')
}

void Promise.all([loadStorage(), loadInstallation(), takeOverTextSize()]).then(start, (failure: unknown) => {
  document.getElementById('app')!.textContent = '启动失败，请重新打开应用'
  throw failure
})
