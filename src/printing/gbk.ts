import { likeness } from './likeness'

/** The two-byte code of each character. Platforms can only decode GBK, so the table is made with their decoder. */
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
/** Made at the first print, so that it doesn't delay the start of the app. */
const codeTable = () => (made ??= makeCodes())

/** Whether GBK has the character. */
export const hasCode = (character: string) => character < '\x80' || codeTable()[character.charCodeAt(0)]! > 0

/** The text with a likeness for each character that GBK lacks, or "?" where there is none. */
const inGbk = (text: string): string =>
  text.replace(/[^\x00-\x7f]/gu, (character) =>
    hasCode(character) ? character : likeness(character).replace(/./gsu, (part) => (hasCode(part) ? part : '?')),
  )

/** How many bytes the text has for a printer. */
export function gbkLength(text: string): number {
  const codes = codeTable()
  let length = 0
  for (let i = 0; i < text.length; i++) {
    const unit = text.charCodeAt(i)
    if (unit < 0x80) length++
    else if (codes[unit]) length += 2
    else return gbkLength(inGbk(text))
  }
  return length
}

/** The text as a printer reads it. */
export function toGbk(text: string): Uint8Array {
  const codes = codeTable()
  const bytes = new Uint8Array(text.length * 2)
  let at = 0
  for (let i = 0; i < text.length; i++) {
    const unit = text.charCodeAt(i)
    const code = codes[unit]!
    if (unit < 0x80) bytes[at++] = unit
    else if (code) {
      bytes[at++] = code >> 8
      bytes[at++] = code & 0xff
    } else return toGbk(inGbk(text))
  }
  return bytes.slice(0, at)
}
