import type { CapacitorConfig } from '@capacitor/cli'
import type { KeyboardResize } from '@capacitor/keyboard'
import { webView } from './scripts/floor/versions.json'

const config: CapacitorConfig = {
  appId: 'com.qilan.phone',
  appName: '启澜手机',
  webDir: 'dist',
  backgroundColor: '#004A8D',
  // A debug build would print every call to the phone's side, with passwords, tokens and whole files.
  loggingBehavior: 'none',
  android: { minWebViewVersion: webView },
  plugins: {
    // Data servers expect no calls from web pages, so a download by `fetch` goes through the phone's own HTTP client.
    CapacitorHttp: { enabled: true },
    // White on the app's blue. On Android the page lies between the bars and the keyboard (index.html).
    SystemBars: { style: 'DARK', insetsHandling: 'native' },
    // On an iPhone the keyboard shortens the page.
    Keyboard: { resize: 'native' as KeyboardResize },
  },
}

export default config
