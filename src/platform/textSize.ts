import { system } from './phone'

/** How much larger than usual the user wants the texts of all apps. */
export let phoneTextSize = 1

/**
 * Android's web view enlarges the texts of a page by itself, up to double their size, but nothing around them. This
 * turns that off: the app grows as a whole instead, as far as its screens have room. An iPhone doesn't enlarge pages.
 */
export async function takeOverTextSize(): Promise<void> {
  if (system !== 'android') return
  try {
    const { TextZoom } = await import('@capacitor/text-zoom')
    await TextZoom.set({ value: 1 })
    phoneTextSize = (await TextZoom.getPreferred()).value
  } catch (failure) {
    // The app starts all the same, with texts of the usual size.
    console.error('text size', failure)
  }
}
