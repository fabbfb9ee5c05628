/** Signs that phones can type but printers lack, with what is printed instead. */
const signs: Record<string, string> = {
  '¥': '￥',
  '£': '￡',
  '¢': '￠',
  '−': '-',
  '⁄': '/',
  '•': '·',
  '・': '·',
  '〜': '～',
  '✓': '√',
  '✔': '√',
  '✗': '×',
  '✘': '×',
  ø: 'Φ',
  Ø: 'Φ',
  '©': '(C)',
  '®': '(R)',
  // Line ends of pasted notes and web pages.
  '\u2028': ' ',
  '\u2029': ' ',
}

/** A character without accents and invisible parts, in plainer signs: 2 for ², n for ñ, 1/2 for the ½ of 3½. */
export const likeness = (character: string): string =>
  character
    .normalize('NFKD')
    .replace(/[\p{M}\p{Cf}]/gu, '')
    .replace(/^\d+⁄/, ' $&')
    .replace(/./gsu, (part) => signs[part] ?? part)
