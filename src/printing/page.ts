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
  /** The width that it may take, in dots. Without it, the text may reach to the right edge. */
  room?: number
  /** By how many half-width characters all lines but the first are indented. */
  indent?: number
}

const rowHeight = 40
/** Between the lines of a text. */
const leading = 6
/** The least distance between a figure and its neighbour. Any closer, they would read as one. */
const figureGap = 8

/** The printer's page while it is written: the place of the next text, which moves down, and the commands so far. */
export class PrintPage {
  private readonly commands: string[] = []
  private y = 50
  /** The lower end of the texts so far. */
  private end = 0
  private font: Font = 8
  /** The size of a half-width character as it is magnified. */
  private letter = fonts[8]
  /** The right end of what the printer can print. */
  private readonly reach: number
  /** Something has no room on this sheet. Nothing more is written, and the bill is laid out on the next one. */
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

  /** Sets the font of the next texts. It is magnified less across if one of `texts` wouldn't fit into a row. */
  type(font: Font, across: number, tall: number, texts: string[] = [], least = 1): void {
    const { width, height } = fonts[font]
    const longest = Math.max(0, ...texts.map(widthOf)) * width
    while (across > least && !this.fits(longest * across, this.sheet.right - this.sheet.left)) across--
    this.font = font
    this.letter = { width: width * across, height: height * tall }
    this.commands.push(cpcl.addCPCLSETMAG(across, tall))
  }

  /** The width of a text in dots. */
  measure(text: string): number {
    return widthOf(text) * this.letter.width
  }

  /** The least distance between two texts. It is larger where a figure could be read as part of its neighbour. */
  between(one: string, other: string): number {
    const { gap } = this.sheet
    const meeting = `${one.trimEnd()}|${other}`
    if (gap) return /\d\|[-\d]/.test(meeting) ? gap + 1 : gap
    return /\d\||\|-?\d/.test(meeting) ? figureGap : 0
  }

  fits(width: number, room: number): boolean {
    const held = width <= room
    // On the usual sheet nothing makes way for a text that is too long.
    if (!held && !this.sheet.gap) this.failed = true
    return held
  }

  /** Writes texts beside each other. One that is too long for its room continues below. */
  row(...texts: PlacedText[]): void {
    if (this.failed) return
    const { width, height } = this.letter
    const { right } = this.sheet
    const seen = texts.some(({ text }) => text.trim())
    // If the row before took several lines, this one starts below them.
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

  /**
   * Writes a text in the middle of the paper. Some printers centre by their head, others by the paper. It must be whole
   * on both.
   */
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

  /** Moves down to the next line of the same row. */
  nextLine(): void {
    this.y += this.letter.height + leading
  }

  /** Moves down and draws a line across the paper. */
  rule(rows: number, extra = 0): void {
    const { paper, gap } = this.sheet
    this.down(rows, extra)
    if (gap) this.y = Math.max(this.y, this.end + 16)
    const y = Math.max(this.y, this.end + 4)
    this.commands.push(cpcl.addCPCLLine(10, y, paper - 10, y, 2))
  }

  /** Writes a QR code; `unit` and `side` are the dots of a module and of its side. */
  code(x: number, data: string, unit: number, side: number): void {
    if (x + side > this.reach) this.failed = true
    this.commands.push(cpcl.addCPCLQRCode(x, this.y, 'M', 6, unit, data))
  }

  whole(): string {
    const head = cpcl.CreatCPCLPage(this.sheet.paper, this.y + 200, 1)
    return head + this.commands.join('') + cpcl.addCPCLPrint()
  }
}
