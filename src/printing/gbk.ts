let codes: Uint16Array | undefined

/** For each character its two-byte code, taken from the decoder that every platform has. */
function codeTable(): Uint16Array {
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

/** The text as a printer reads it; "?" stands for what GBK doesn't know. */
export function toGbk(text: string): Uint8Array {
  codes ??= codeTable()
  const bytes = new Uint8Array(text.length * 2)
  let length = 0
  for (let i = 0; i < text.length; i++) {
    const character = text.charCodeAt(i)
    const code = codes[character]!
    if (character < 0x80) bytes[length++] = character
    else if (code) {
      bytes[length++] = code >> 8
      bytes[length++] = code & 0xff
    } else {
      bytes[length++] = 0x3f
      // The second half of a character beyond the first 65536 belongs to the same "?".
      if (character >= 0xd800 && character < 0xdc00) i++
    }
  }
  return bytes.subarray(0, length)
}
