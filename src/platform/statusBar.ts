import { system } from './phone'

/** Fits the phone's status bar to the page under it: dark text on a light one, else white on the app's blue. */
export async function fitStatusBar(lightPage: boolean): Promise<void> {
  if (system === 'web') return
  const { StatusBar, Style } = await import('@capacitor/status-bar')
  // Web views of Android don't tell pages how high a bar over them is: there it stays above them, blue.
  if (system === 'android') await StatusBar.setOverlaysWebView({ overlay: false })
  else await StatusBar.setStyle({ style: lightPage ? Style.Light : Style.Dark })
}
