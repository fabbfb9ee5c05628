/** For each character its two-byte code, taken from the decoder that every platform has. */
function makeCodes(): Uint16Array {
  const pairs = new Uint8Array(126 * 190 * 2)
  let at = 0
  for (let lead = 0x81; lead <= 0xfe; lead++) {
    for (let trail = 0x40; trail <= 0xfe; trail++) {
      if (trail === 0x7f) continue
      pairs[at++] = lead
      pairs[at++] = trail
    }
  }
  const text = new TextDecoder('gbk').decode(pairs)
  const table = new Uint16Array(0x10000)
  // The first code counts: browsers read A3 A0, which is no GBK, as one more full-width space.
  for (let i = 0; i < text.length; i++) table[text.charCodeAt(i)] ||= (pairs[2 * i]! << 8) | pairs[2 * i + 1]!
  return table
}

let made: Uint16Array | undefined
/** Made at the first print: the start of the app needs none. */
const codeTable = () => (made ??= makeCodes())

/** Whether the next unit belongs to the same character, one of those beyond the first 65536. */
const isFirstHalf = (unit: number) => unit >= 0xd800 && unit < 0xdc00

/** How many bytes the text has for a printer. */
export function gbkLength(text: string): number {
  const codes = codeTable()
  let length = 0
  for (let i = 0; i < text.length; i++) {
    const unit = text.charCodeAt(i)
    length += codes[unit] ? 2 : 1
    if (isFirstHalf(unit)) i++
  }
  return length
}

/** The text as a printer reads it; "?" stands for what GBK doesn't know. */
export function toGbk(text: string): Uint8Array {
  const codes = codeTable()
  const bytes = new Uint8Array(gbkLength(text))
  let at = 0
  for (let i = 0; i < text.length; i++) {
    const unit = text.charCodeAt(i)
    const code = codes[unit]!
    if (code) {
      bytes[at++] = code >> 8
      bytes[at++] = code & 0xff
    } else bytes[at++] = unit < 0x80 ? unit : 0x3f
    if (isFirstHalf(unit)) i++
  }
  return bytes
}
