import { SystemBars, SystemBarsStyle } from '@capacitor/core'
import { system } from './phone'

/** Sets the text of an iPhone's status bar: dark on a light page, else white. (Android's doesn't lie over the page.) */
export async function fitStatusBar(lightPage: boolean): Promise<void> {
  if (system === 'ios') await SystemBars.setStyle({ style: lightPage ? SystemBarsStyle.Light : SystemBarsStyle.Dark })
}
