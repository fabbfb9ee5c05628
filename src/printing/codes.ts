import { gbkLength } from './gbk'
import type { PrintPage } from './page'
import type { PrintSettings, QRCode } from './types'

/** Bytes that a QR code holds by its version, from 1 on. */
const capacities = [14, 26, 42, 62, 84, 106, 122, 152, 180, 213, 251, 287, 331, 362, 412, 450, 504, 560, 624, 666]

/** Dots to a module: as a rule, and the fewest that phones can read. */
const [setUnit, leastUnit] = [5, 3]
/** Dots from the top of a code to its caption, where each has its fixed place. */
const captionAt = 214

/** Up to three QR codes with their captions. */
export function writeCodes(page: PrintPage, { QRCode1, QRCode2, QRCode3, pageFooter }: PrintSettings): void {
  const all = [QRCode1, QRCode2, QRCode3].map((code) => ({ label: '', value: '', ...code }))
  const used = all.filter(({ label, value }) => label || value)
  if (!used.length) return
  page.down(2)
  if (page.sheet.anew) inRows(page, used)
  else inPlaces(page, all)
  if (!pageFooter) page.down(-2)
}

/** The size of a code, which is as large as the room allows. */
function sizeOf(data: string, room: number): { unit: number; side: number } {
  const modules = 21 + 4 * capacities.filter((most) => most < gbkLength(data)).length
  const unit = Math.max(1, Math.min(setUnit, Math.floor(room / modules)))
  return { unit, side: unit * modules }
}

/** Each code has its fixed place. That of an unused one adds to the room of the code before it. */
function inPlaces(page: PrintPage, all: QRCode[]): void {
  const { width, left, gap } = page.sheet
  const filled = (member: keyof QRCode) =>
    all
      .map((code, i) => ({ x: ((width - left) * i) / 3 + left, text: code[member] }))
      .filter(({ text }) => text)
      .map(({ x, text }, i, others) => ({ x, text, room: (others[i + 1]?.x ?? width) - gap - x }))
  const captions = filled('label')
  for (const { x, text, room } of filled('value')) {
    const { unit, side } = sizeOf(text, captions.length ? Math.min(room, captionAt) : room)
    if (unit < (gap ? leastUnit : setUnit)) page.failed = true
    page.code(x, text, unit, side)
  }
  page.down(0, captionAt)
  page.row(...captions)
}

/** As many beside each other as phones can read, each with its caption right under it. */
function inRows(page: PrintPage, used: QRCode[]): void {
  const { left, right, gap } = page.sheet
  const roomOf = (count: number) => Math.floor((right - left + gap) / count) - gap
  let count = used.length
  while (count > 1 && used.some(({ value }) => sizeOf(value, roomOf(count)).unit < leastUnit)) count--
  const room = roomOf(count)
  for (let first = 0; first < used.length; first += count) {
    if (first) page.down(2)
    const row = used.slice(first, first + count).map((code, i) => ({ ...code, x: left + i * (room + gap) }))
    const sides = row
      .filter(({ value }) => value)
      .map(({ x, value }) => {
        const { unit, side } = sizeOf(value, room)
        page.code(x, value, unit, side)
        return side
      })
    page.down(0, Math.max(0, ...sides) + gap)
    page.row(...row.filter(({ label }) => label).map(({ x, label }) => ({ x, text: label, room })))
  }
}
