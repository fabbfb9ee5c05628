import * as cpcl from './cpcl'
import { gbkLength } from './gbk'
import { evenWidth, widthOf, wrapped } from './words'

/** The printer's fonts, with the size of a half-width character in dots. */
const fonts = {
  8: { width: 12, height: 24 },
  40: { width: 12, height: 24 },
  55: { width: 8, height: 16 },
}

type Font = keyof typeof fonts

export interface Text {
  x: number
  text: string
  /** In dots; up to the paper's edge if there is none. */
  room?: number
  /** Half-width characters by which the lines after the first one are set in. */
  indent?: number
}

/** Bytes that a QR code holds by its version, from 1 on. */
const qrCapacities = [14, 26, 42, 62, 84, 106, 122, 152, 180, 213, 251, 287, 331, 362, 412, 450, 504, 560, 624, 666]

const rowHeight = 40
/** Between the lines of a text. */
const leading = 6

/** The printer's page while it is written: a place that moves down, and the commands so far. */
export class Page {
  private readonly commands: string[] = []
  private y = 50
  /** Where the texts so far end. */
  private end = 0
  private font: Font = 8
  /** A half-width character as it is magnified. */
  private letter = fonts[8]
  /** Where rows start. */
  readonly left = 40
  /** A text was too long for its place, or would have stood on the one above. */
  crowded = false

  /** Width and the least distance between texts, in dots. */
  constructor(
    readonly width: number,
    readonly gap: number,
  ) {}

  get right(): number {
    return this.width - this.gap
  }

  /** Moves down by rows and extra dots. */
  down(rows: number, extra = 0): void {
    this.y += rows * rowHeight + extra
  }

  align(side: 'left' | 'centre'): void {
    this.commands.push(cpcl.addCPCLLocation(side === 'centre' ? 2 : 0))
  }

  /** The font of the next texts and how far it is magnified: across, no further than these texts keep to the paper. */
  type(font: Font, across: number, tall: number, texts: string[] = [], least = 1): void {
    const { width, height } = fonts[font]
    const longest = Math.max(0, ...texts.map(widthOf)) * width
    while (across > least && !this.fits(longest * across, this.right)) across--
    this.font = font
    this.letter = { width: width * across, height: height * tall }
    this.commands.push(cpcl.addCPCLSETMAG(across, tall))
  }

  /** In dots. */
  measure(text: string): number {
    return widthOf(text) * this.letter.width
  }

  fits(width: number, room: number): boolean {
    this.crowded ||= width > room
    return width <= room
  }

  /** Texts beside each other. One too long for its room continues below, and the place moves on to the last line. */
  row(...texts: Text[]): void {
    const { width, height } = this.letter
    const seen = texts.some(({ text }) => text.trim())
    // One row must end before the next one starts.
    if (seen && !this.fits(this.end, this.y)) this.y = this.end + leading
    const top = this.y
    for (const { x, text, room = this.right - x, indent = 0 } of texts) {
      this.fits(this.measure(text), room)
      wrapped(text, Math.floor(room / width), indent).forEach((line, i) => {
        const y = top + i * (height + leading)
        this.commands.push(cpcl.addCPCLText(i ? x + indent * width : x, y, this.font, 0, 0, line))
        this.y = Math.max(this.y, y)
      })
    }
    if (seen) this.end = this.y + height
  }

  /** A text in the middle of the paper. */
  centred(text: string): void {
    const { width } = this.letter
    this.row({ x: 0, text, room: evenWidth(text, Math.floor(this.right / width)) * width })
  }

  /** To the next line of the same row. */
  nextLine(): void {
    this.y += this.letter.height + leading
  }

  /** A line across the paper, so much further down. */
  rule(rows: number, extra = 0): void {
    this.down(rows, extra)
    if (this.gap) this.y = Math.max(this.y, this.end + 16)
    this.commands.push(cpcl.addCPCLLine(10, this.y, this.width - 10, this.y, 2))
  }

  /** A QR code, smaller where it would lie on what stands beside or below it. */
  code(x: number, data: string, room: number): void {
    const bytes = gbkLength(data)
    const modules = 21 + 4 * qrCapacities.filter((most) => most < bytes).length
    let unit = 5
    while (unit > 1 && !this.fits(modules * unit, room)) unit--
    this.commands.push(cpcl.addCPCLQRCode(x, this.y, 'M', 6, unit, data))
  }

  whole(): string {
    const head = cpcl.CreatCPCLPage(this.width, this.y + 200, 1)
    return head + this.commands.join('') + cpcl.addCPCLPrint()
  }
}
