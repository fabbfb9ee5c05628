import { onPhone } from './phone'

/** Rejects where the browser doesn't allow it. */
export async function copyText(text: string): Promise<void> {
  if (!onPhone) return navigator.clipboard.writeText(text)
  const { Clipboard } = await import('@capacitor/clipboard')
  await Clipboard.write({ string: text })
}
