import { onPhone } from './phone'

/** The phone's own back key, and whether the app has come to the foreground or left it. */
export async function listenToPhone(on: { back: () => void; foreground: (is: boolean) => void }): Promise<void> {
  if (!onPhone) {
    document.addEventListener('visibilitychange', () => on.foreground(document.visibilityState === 'visible'))
    return
  }
  const { App } = await import('@capacitor/app')
  await App.addListener('backButton', on.back)
  await App.addListener('resume', () => on.foreground(true))
  await App.addListener('pause', () => on.foreground(false))
}

/** Leaves the app where the system allows it; a browser's page just stays. */
export async function leaveApp(): Promise<void> {
  if (onPhone) await (await import('@capacitor/app')).App.exitApp()
}
