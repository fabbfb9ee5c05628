/** A QR code of a printed bill: the caption under it and the text that it encodes. */
export interface QrCodeValue {
  label: string
  value: string
}

export interface PictureValue {
  /** Above this brightness a dot stays white. */
  threshold: number
  /** Kept for earlier versions; the picture is in `url`. */
  imageData: unknown[]
  url: string
  width: number
  height: number
}

export const emptyQrCode = (): QrCodeValue => ({ label: '', value: '' })

export const emptyPicture = (): PictureValue => ({ threshold: 180, imageData: [], url: '', width: 0, height: 0 })

/** The number at the start of a typed text; a text without one stays as it is. */
export function numberOf(text: string): number | string {
  const number = parseFloat(text)
  return Number.isFinite(number) ? number : text
}
