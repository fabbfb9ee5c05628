import { onPhone, system } from './phone'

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

/** Ends the app. Only Android lets an app go by itself: on an iPhone and in a browser it stays. */
export async function leaveApp(): Promise<void> {
  if (system === 'android') await (await import('@capacitor/app')).App.exitApp()
}

/** The same, but it lives on in the background. */
export async function hideApp(): Promise<void> {
  if (system === 'android') await (await import('@capacitor/app')).App.minimizeApp()
}

/** The app's page in the system's settings. The Bluetooth plugin knows the way, and needs no Bluetooth for it. */
export async function openAppSettings(): Promise<void> {
  await (await import('@capacitor-community/bluetooth-le')).BleClient.openAppSettings()
}
