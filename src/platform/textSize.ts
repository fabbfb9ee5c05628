import { system } from './phone'

/** How much larger than usual the user wants the texts of all apps. */
export let phoneTextSize = 1

/**
 * Android's web view enlarges a page's texts by itself, up to double, but nothing around them. Here it stops doing so,
 * and the app grows as a whole, as far as its screens have room. An iPhone leaves the texts of pages as they are.
 */
export async function takeOverTextSize(): Promise<void> {
  if (system !== 'android') return
  try {
    const { TextZoom } = await import('@capacitor/text-zoom')
    await TextZoom.set({ value: 1 })
    phoneTextSize = (await TextZoom.getPreferred()).value
  } catch (failure) {
    // Nobody is kept from his work by the size of its letters.
    console.error('text size', failure)
  }
}
