import type { Picture } from './types'

// As in `cpcl.ts`, these complete the list: nothing calls them yet.

/** Eight dots to a byte, the leftmost highest; 1 is black. */
interface Bitmap {
  array: Uint8Array
  /** Bytes in a row. */
  width: number
  height: number
}

/** A coloured picture as black dots; brighter than the threshold is white. */
export function overwriteImageData({ width, height, threshold = 180, imageData }: Omit<Picture, 'url'>): Bitmap {
  const array = new Uint8Array(Math.floor(imageData.length / 32))
  for (let dot = 0; dot < array.length * 8; dot++) {
    const [red = 0, green = 0, blue = 0] = imageData.slice(dot * 4, dot * 4 + 3)
    const grey = 0.299 * red + 0.587 * green + 0.114 * blue
    if (grey <= threshold) array[dot >> 3]! |= 0x80 >> (dot & 7)
  }
  return { array, width: width / 8, height }
}

/** What is written one after the other to print a bitmap: a buffer for each row, and a line end. */
export function printImage({ array, width, height }: Bitmap): Uint8Array[] {
  const head = [29, 118, 48, 0, width % 256, Math.floor(width / 256), 1, 0]
  const rows = Array.from({ length: height }, (_, row) =>
    Uint8Array.of(...head, ...array.subarray(row * width, (row + 1) * width)),
  )
  return [...rows, Uint8Array.of(13, 10)]
}

/** The head of a QR code and its data, written one after the other. */
export const printQR = (data: Uint8Array): Uint8Array[] => [Uint8Array.of(29, 107, 97, 7, 4, data.length, 0), data]

export const charToArray = (text: string): number[] => Array.from({ length: text.length }, (_, i) => text.charCodeAt(i))

/** The low byte of each character. */
export const charToArrayBuffer = (text: string): Uint8Array => Uint8Array.from(charToArray(text))
