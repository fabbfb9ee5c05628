import { onPhone, system } from './phone'

/** Listens to the phone's own back key, and to the app coming to the foreground or leaving it. */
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

/** Ends the app. Only Android lets an app do that: on an iPhone and in a browser nothing happens. */
export async function leaveApp(): Promise<void> {
  if (system === 'android') await (await import('@capacitor/app')).App.exitApp()
}

/** Leaves the app, which lives on in the background. */
export async function hideApp(): Promise<void> {
  if (system === 'android') await (await import('@capacitor/app')).App.minimizeApp()
}

/** Opens the app's page in the system's settings. The Bluetooth plugin can do that, with Bluetooth on or off. */
export async function openAppSettings(): Promise<void> {
  await (await import('@capacitor-community/bluetooth-le')).BleClient.openAppSettings()
}
