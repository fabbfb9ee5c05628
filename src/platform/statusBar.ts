import { SystemBars, SystemBarsStyle } from '@capacitor/core'
import { system } from './phone'

/** Fits an iPhone's status bar to the page under it: dark text on a light one, else white. Android's lies above it. */
export async function fitStatusBar(lightPage: boolean): Promise<void> {
  if (system === 'ios') await SystemBars.setStyle({ style: lightPage ? SystemBarsStyle.Light : SystemBarsStyle.Dark })
}
