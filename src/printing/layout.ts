import { builderOf, type Builder, type Field } from './builders'
import * as cpcl from './cpcl'
import { exact, fixedColumns, schemeOf, tableOf, type Table } from './table'
import type { PrintSettings, PrintSource, QRCode } from './types'

const left = 40
const rowHeight = 40
const titleFont = 8
const fieldFont = 40
const maker = '本报表来自启澜软件'

/** How lines are set: font and magnification, and the extra dots before a row's rule and before its cells. */
interface Face {
  font: number
  zoom: number
  rule: number
  cell: number
}
const fixedFace: Face = { font: 8, zoom: 1, rule: 0, cell: -20 }
const smallFace: Face = { font: 8, zoom: 1, rule: 0, cell: -22 }
const largeFace: Face = { font: 55, zoom: 2, rule: 10, cell: -20 }

/** Extra dots before the totals with and without columns, the totals' place, and the height of the closing texts. */
const styles = {
  goods: { sumRule: [-10, -10], sumTenths: 6, endZoom: 2 },
  fixed: { sumRule: [0, 20], sumTenths: 6, endZoom: 2 },
  order: { sumRule: [0, 30], sumTenths: 4.5, endZoom: 1 },
} as const

type Entry = [label: string, value: string]

/** The printer's page while it is written: a place that moves down, and the commands so far. */
class Page {
  private readonly commands: string[] = []
  private base = 120
  private rows = 0

  constructor(readonly width: number) {}

  /** Moves down by rows and extra dots and gives the new place; `down(0)` is the current one. */
  down(rows: number, extra = 0): number {
    this.rows += rows
    this.base += extra
    return this.base + this.rows * rowHeight
  }

  add(command: string): void {
    this.commands.push(command)
  }

  zoom(width: number, height: number): void {
    this.add(cpcl.addCPCLSETMAG(width, height))
  }

  text(font: number, x: number, y: number, text: string): void {
    this.add(cpcl.addCPCLText(x, y, font, 0, 0, text))
  }

  rule(y: number): void {
    this.add(cpcl.addCPCLLine(10, y, this.width - 10, y, 2))
  }

  whole(): string {
    const head = cpcl.CreatCPCLPage(this.width, this.down(0) + 200, 1)
    return head + this.commands.join('') + cpcl.addCPCLPrint()
  }
}

/** Lays a bill out as the printer's commands, all copies on one page. */
export function buildPage(
  source: PrintSource, settings: PrintSettings, ticked: readonly string[], breakLine = false,
): string {
  const builder = builderOf(source.kind)
  const style = styles[builder.style]
  const goods = builder.style === 'goods'
  const entries = (block: Field['block']) => entriesOf(builder, block, source, ticked)
  const [header, sums, balances, closing] = [entries('header'), entries('sum'), entries('balance'), entries('closing')]
  const table = tableOf(source, settings, ticked)
  const hasColumns = !builder.columns || fixedColumns(builder.columns, source.kind, ticked).length > 0
  const page = new Page(settings.pageWidth * 8)

  for (let copy = 1; copy <= settings.pagePortion; copy++) {
    const footed = settings.pageFooterFit || copy === settings.pagePortion
    title(page, settings, copy)
    if (header.length) {
      page.rule(page.down(1))
      page.zoom(1, 2)
      pairs(page, header)
    }
    if (table.rows.length) {
      page.rule(page.down(1, header.length ? 40 : 0))
      lines(page, table, builder, settings, breakLine)
    }
    if (sums.length) {
      page.rule(page.down(1, style.sumRule[hasColumns ? 0 : 1]))
      totals(page, sums, (style.sumTenths * page.width) / 10)
    }
    if (balances.length) {
      page.rule(page.down(1, 40))
      page.zoom(1, 2)
      page.add(cpcl.addCPCLLocation(0))
      pairs(page, balances)
    }
    page.zoom(1, style.endZoom)
    page.rule(page.down(1, 40))
    closing.forEach((entry, i) => page.text(titleFont, left, page.down(1, i ? 20 : 0), spaced(entry)))
    if (goods) codes(page, settings)
    if (settings.pageFooter && (footed || !goods)) footer(page, settings.pageFooter, goods ? 10 : 0)
    if (goods ? footed : builder.style === 'fixed') page.zoom(1, 1)
    if (footed) page.text(titleFont, left, page.down(5), maker)
  }
  return page.whole()
}

function entriesOf(
  { fields }: Builder, block: Field['block'], { kind, values }: PrintSource, ticked: readonly string[],
): Entry[] {
  return fields
    .filter((field) => field.block === block && ticked.includes(field.key) && (field.kinds?.includes(kind) ?? true))
    .map(({ key, label, value }) => [label, textOf(value ? value(values) : values[key])])
}

const textOf = (value: string | number | undefined) =>
  typeof value === 'number' ? String(exact(value)) : (value ?? '')

/** Short labels are spread to the width of four characters. */
function spaced([label, value]: Entry): string {
  const between = { 2: '    ', 3: ' ' }[label.length] ?? ''
  return `${[...label].join(between)}: ${value}`
}

function title(page: Page, settings: PrintSettings, copy: number): void {
  page.add(cpcl.addCPCLLocation(2))
  page.zoom(3, 3)
  page.text(titleFont, 0, copy === 1 ? 50 : page.down(5), settings.title)
  if (copy > 1) page.down(0, 70)
  if (settings.pageHeader) {
    page.add(cpcl.addCPCLLocation(2))
    page.zoom(1, 2)
    page.text(fieldFont, 0, page.down(1), settings.pageHeader)
    page.down(1)
  }
  page.add(cpcl.addCPCLLocation(0))
}

/** Two to a row; an address needs a row of its own. */
function pairs(page: Page, entries: Entry[]): void {
  entries.forEach((entry, i) => {
    const startsRow = i % 2 === 0 || entry[0] === '送货地址'
    const y = startsRow ? page.down(1, i >= 2 ? 20 : 0) : page.down(0)
    page.text(fieldFont, startsRow ? left : page.width / 2, y, spaced(entry))
  })
}

function lines(page: Page, table: Table, builder: Builder, settings: PrintSettings, breakLine: boolean): void {
  const scheme = schemeOf(settings)
  const face = !scheme ? fixedFace : scheme.fontSize === 1 ? smallFace : largeFace
  const longest = settings.modelNameLength ?? 0
  const shortHead = builder.shortColorHead && settings.colorMode === 'simple'
  const row = (cell: (column: Table['columns'][number]) => string) => {
    let x = left
    table.columns.forEach((column, i) => {
      page.text(face.font, x, i ? page.down(0) : page.down(1, face.cell), cell(column))
      x += column.width
    })
  }

  page.zoom(face.zoom, face.zoom)
  row(({ value, label }) => (shortHead && value === 'color' ? '色' : label))
  for (const cells of table.rows) {
    page.rule(page.down(1, face.rule))
    row(({ value }) => {
      const cell = cells[value]
      const cut = longest > 0 && typeof cell === 'string' && (value === 'modelCode' || value === 'modelName')
      return cut ? cell.slice(0, longest) : textOf(cell)
    })
    if (breakLine && settings.sizeMode === 'size') page.rule(page.down(1, face.rule))
    if (builder.blankRows) page.down(settings.modelDownRows ?? 0)
  }
}

function totals(page: Page, sums: Entry[], x: number): void {
  page.zoom(2, 2)
  page.text(titleFont, left, page.down(1), '合计')
  sums.forEach(([label, value], i) => page.text(titleFont, x, i ? page.down(1, 30) : page.down(0), `${label}: ${value}`))
}

/** Up to three side by side, each with its caption; an unused one leaves its place empty. */
function codes(page: Page, settings: PrintSettings): void {
  const slots = [settings.QRCode1, settings.QRCode2, settings.QRCode3].map(
    (code, i): QRCode & { x: number } => ({ label: '', value: '', ...code, x: ((page.width - left) * i) / 3 + left }),
  )
  if (!slots.some(({ label, value }) => label || value)) return
  page.down(2)
  for (const { x, value } of slots) if (value) page.add(cpcl.addCPCLQRCode(x, page.down(0), 'M', 6, 5, value))
  page.down(5, 14)
  for (const { x, label } of slots) if (label) page.text(titleFont, x, page.down(0), label)
  if (!settings.pageFooter) page.down(-2)
}

function footer(page: Page, text: string, extra: number): void {
  page.down(1)
  for (const line of text.split('\n')) page.text(titleFont, left, page.down(1, extra), line)
  page.down(-1)
}
