import * as cpcl from './cpcl'
import type { Sheet } from './sheets'
import { evenWidth, widthOf, wrapped } from './words'

/** The printer's fonts, with the size of a half-width character in dots. */
const fonts = {
  8: { width: 12, height: 24 },
  40: { width: 12, height: 24 },
  55: { width: 8, height: 16 },
}

type Font = keyof typeof fonts

export interface PlacedText {
  x: number
  text: string
  /** In dots; up to the paper's edge if there is none. */
  room?: number
  /** Half-width characters by which the lines after the first one are set in. */
  indent?: number
}

const rowHeight = 40
/** Between the lines of a text. */
const leading = 6
/** Closer to its neighbour, a figure reads as part of it. */
const figureGap = 8

/** The printer's page while it is written: a place that moves down, and the commands so far. */
export class PrintPage {
  private readonly commands: string[] = []
  private y = 50
  /** Where the texts so far end. */
  private end = 0
  private font: Font = 8
  /** A half-width character as it is magnified. */
  private letter = fonts[8]
  /** Where what the printer prints ends. */
  private readonly reach: number
  /** Something has no room on this sheet: nothing more is written. */
  failed = false

  constructor(readonly sheet: Sheet) {
    this.reach = Math.min(sheet.paper, sheet.head)
  }

  /** Moves down by rows and extra dots. */
  down(rows: number, extra = 0): void {
    this.y += rows * rowHeight + extra
  }

  align(side: 'left' | 'centre'): void {
    this.commands.push(cpcl.addCPCLLocation(side === 'centre' && !this.sheet.anew ? 2 : 0))
  }

  /** The font of the next texts and how far it is magnified: across, no further than a row holds these texts. */
  type(font: Font, across: number, tall: number, texts: string[] = [], least = 1): void {
    const { width, height } = fonts[font]
    const longest = Math.max(0, ...texts.map(widthOf)) * width
    while (across > least && !this.fits(longest * across, this.sheet.right - this.sheet.left)) across--
    this.font = font
    this.letter = { width: width * across, height: height * tall }
    this.commands.push(cpcl.addCPCLSETMAG(across, tall))
  }

  /** In dots. */
  measure(text: string): number {
    return widthOf(text) * this.letter.width
  }

  /** The least distance between two texts. Figures keep clear of any neighbour, and of each other by more than air. */
  between(one: string, other: string): number {
    const { gap } = this.sheet
    const meeting = `${one.trimEnd()}|${other}`
    if (gap) return /\d\|[-\d]/.test(meeting) ? gap + 1 : gap
    return /\d\||\|-?\d/.test(meeting) ? figureGap : 0
  }

  fits(width: number, room: number): boolean {
    const held = width <= room
    // As bills are set, nothing makes way for a text.
    if (!held && !this.sheet.gap) this.failed = true
    return held
  }

  /** Texts beside each other. One too long for its room continues below, and the place moves on to the last line. */
  row(...texts: PlacedText[]): void {
    if (this.failed) return
    const { width, height } = this.letter
    const { right } = this.sheet
    const seen = texts.some(({ text }) => text.trim())
    // One row must end before the next one starts.
    if (seen && !this.fits(this.end, this.y)) this.y = this.end + leading
    const top = this.y
    for (const { x, text, room = right - x, indent = 0 } of texts) {
      this.fits(this.measure(text), room)
      wrapped(text, Math.floor(room / width), indent).forEach((line, i) => {
        const start = i ? x + indent * width : x
        const y = top + i * (height + leading)
        if (x + room > this.reach && start + this.measure(line) > this.reach) this.failed = true
        this.commands.push(cpcl.addCPCLText(start, y, this.font, 0, 0, line))
        this.y = Math.max(this.y, y)
      })
    }
    if (seen) this.end = this.y + height
  }

  /** A text in the middle of the paper. A printer centres it by its head or by the paper: it has to be whole either way. */
  centred(text: string): void {
    const { paper, head, right, width, anew } = this.sheet
    const whole = this.reach - Math.abs(paper - head)
    this.fits(this.measure(text), right)
    wrapped(text, evenWidth(text, Math.floor(right / this.letter.width))).forEach((line, i) => {
      const length = this.measure(line)
      if (!anew && length > whole) this.failed = true
      if (i) this.nextLine()
      this.row({ x: anew ? Math.floor((width - length) / 2) : 0, text: line })
    })
  }

  /** To the next line of the same row. */
  nextLine(): void {
    this.y += this.letter.height + leading
  }

  /** A line across the paper, so much further down. */
  rule(rows: number, extra = 0): void {
    const { paper, gap } = this.sheet
    this.down(rows, extra)
    if (gap) this.y = Math.max(this.y, this.end + 16)
    const y = Math.max(this.y, this.end + 4)
    this.commands.push(cpcl.addCPCLLine(10, y, paper - 10, y, 2))
  }

  /** A QR code, with the dots of a module and of its side. */
  code(x: number, data: string, unit: number, side: number): void {
    if (x + side > this.reach) this.failed = true
    this.commands.push(cpcl.addCPCLQRCode(x, this.y, 'M', 6, unit, data))
  }

  whole(): string {
    const head = cpcl.CreatCPCLPage(this.sheet.paper, this.y + 200, 1)
    return head + this.commands.join('') + cpcl.addCPCLPrint()
  }
}
