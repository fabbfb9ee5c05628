import * as cpcl from './cpcl'

const rowHeight = 40

/** The printer's page while it is written: a place that moves down, and the commands so far. */
export class Page {
  private readonly commands: string[] = []
  private base = 120
  private rows = 0

  /** Width in dots. */
  constructor(readonly width: number) {}

  /** Moves down by rows and extra dots and gives the new place; `down(0)` is the current one. */
  down(rows: number, extra = 0): number {
    this.rows += rows
    this.base += extra
    return this.base + this.rows * rowHeight
  }

  zoom(width: number, height: number): void {
    this.commands.push(cpcl.addCPCLSETMAG(width, height))
  }

  align(side: 'left' | 'centre'): void {
    this.commands.push(cpcl.addCPCLLocation(side === 'centre' ? 2 : 0))
  }

  text(font: number, x: number, y: number, text: string): void {
    this.commands.push(cpcl.addCPCLText(x, y, font, 0, 0, text))
  }

  rule(y: number): void {
    this.commands.push(cpcl.addCPCLLine(10, y, this.width - 10, y, 2))
  }

  code(x: number, y: number, data: string): void {
    this.commands.push(cpcl.addCPCLQRCode(x, y, 'M', 6, 5, data))
  }

  whole(): string {
    const head = cpcl.CreatCPCLPage(this.width, this.down(0) + 200, 1)
    return head + this.commands.join('') + cpcl.addCPCLPrint()
  }
}
