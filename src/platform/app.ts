import { onPhone } from './phone'

/** The phone's own back key and the return to the foreground. */
export async function listenToPhone(on: { back: () => void; foreground: () => void }): Promise<void> {
  if (!onPhone) {
    document.addEventListener('visibilitychange', () => {
      if (document.visibilityState === 'visible') on.foreground()
    })
    return
  }
  const { App } = await import('@capacitor/app')
  await App.addListener('backButton', on.back)
  await App.addListener('resume', on.foreground)
}

/** Leaves the app where the system allows it; a browser's page just stays. */
export async function leaveApp(): Promise<void> {
  if (onPhone) await (await import('@capacitor/app')).App.exitApp()
}
