import { builderOf } from './builders'
import { fieldsOf, textOf, type Field } from './fields'
import { toGbk } from './gbk'
import { Page } from './page'
import { schemeOf, tableOf, type Table } from './table'
import type { Column, PrintRow, PrintSettings, PrintSource } from './types'

const left = 40
const titleFont = 8
/** Dots that the title font is wide for each byte of a text. */
const titleFontPitch = 12
const fieldFont = 40
const maker = '本报表来自启澜软件'

/** How lines are set: font and magnification, and the extra dots before a row's rule and before its cells. */
const faces = {
  fixed: { font: 8, zoom: 1, rule: 0, cell: -20 },
  small: { font: 8, zoom: 1, rule: 0, cell: -22 },
  large: { font: 55, zoom: 2, rule: 10, cell: -20 },
}

/** Extra dots before the totals with and without columns, the totals' place, and the height of the closing texts. */
const goods = { sumRule: [-10, -10], sumTenths: 6, endZoom: 2 } as const
const styles = {
  sales: goods,
  goods,
  fixed: { sumRule: [0, 20], sumTenths: 6, endZoom: 2 },
  order: { sumRule: [0, 30], sumTenths: 4.5, endZoom: 1 },
} as const

/** Lays a bill out as the printer's commands, all copies on one page. */
export function buildPage(
  source: PrintSource,
  settings: PrintSettings,
  ticked: readonly string[],
  breakLine = false,
): string {
  const builder = builderOf(source.kind)
  const isGoods = !builder.columns
  const style = styles[builder.style]
  const fields = (captions = {}) => fieldsOf(captions, source.values, ticked)
  const [header, sums, balances] = [fields(builder.header), fields(builder.sums), fields(builder.balances)]
  const closing = fields({ remark: '整单备注', PrintTime: '打印时间' })
  const table = tableOf(source, settings, ticked)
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
      lines(page, table, settings, builder.style === 'sales', breakLine)
    }
    if (sums.length) {
      page.rule(page.down(1, style.sumRule[table.columns.length ? 0 : 1]))
      totals(page, sums, (style.sumTenths * page.width) / 10)
    }
    if (balances.length) {
      page.rule(page.down(1, 40))
      page.zoom(1, 2)
      page.align('left')
      pairs(page, balances)
    }
    page.zoom(1, style.endZoom)
    page.rule(page.down(1, 40))
    closing.forEach((field, i) => page.text(titleFont, left, page.down(1, i ? 20 : 0), spaced(field)))
    if (isGoods) codes(page, settings)
    if (settings.pageFooter && (footed || !isGoods)) footer(page, settings.pageFooter, isGoods ? 10 : 0)
    if (isGoods ? footed : builder.style === 'fixed') page.zoom(1, 1)
    if (footed) page.text(titleFont, left, page.down(5), maker)
  }
  return page.whole()
}

/** Short captions are spread to the width of four characters. */
function spaced([caption, value]: Field): string {
  const between = { 2: '    ', 3: ' ' }[caption.length] ?? ''
  return `${[...caption].join(between)}: ${value}`
}

function title(page: Page, { title, pageHeader }: PrintSettings, copy: number): void {
  page.align('centre')
  page.zoom(3, 3)
  page.text(titleFont, 0, copy === 1 ? 50 : page.down(5), title)
  if (copy > 1) page.down(0, 70)
  if (pageHeader) {
    page.align('centre')
    page.zoom(1, 2)
    page.text(fieldFont, 0, page.down(1), pageHeader)
    page.down(1)
  }
  page.align('left')
}

/** Two to a row; an address needs a row of its own. */
function pairs(page: Page, fields: Field[]): void {
  fields.forEach((field, i) => {
    const startsRow = i % 2 === 0 || field[0] === '送货地址'
    const y = startsRow ? page.down(1, i >= 2 ? 20 : 0) : page.down(0)
    page.text(fieldFont, startsRow ? left : page.width / 2, y, spaced(field))
  })
}

function lines(
  page: Page,
  { columns, rows }: Table,
  settings: PrintSettings,
  isSale: boolean,
  breakLine: boolean,
): void {
  const scheme = schemeOf(settings)
  const face = faces[!scheme ? 'fixed' : scheme.fontSize === 1 ? 'small' : 'large']
  const longest = settings.modelNameLength ?? 0
  const heading = ({ value, label }: Column) =>
    isSale && settings.colorMode === 'simple' && value === 'color' ? '色' : label
  const cell = (row: PrintRow, key: string) => {
    const value = row[key]
    const isName = key === 'modelCode' || key === 'modelName'
    return isName && longest > 0 && typeof value === 'string' ? value.slice(0, longest) : textOf(value)
  }
  const print = (cells: string[]) => {
    const y = page.down(1, face.cell)
    let x = left
    cells.forEach((text, i) => {
      page.text(face.font, x, y, text)
      x += columns[i]!.width
    })
  }

  page.zoom(face.zoom, face.zoom)
  print(columns.map(heading))
  for (const row of rows) {
    page.rule(page.down(1, face.rule))
    print(columns.map(({ value }) => cell(row, value)))
    if (breakLine && settings.sizeMode === 'size') page.rule(page.down(1, face.rule))
    if (isSale) page.down(settings.modelDownRows ?? 0)
  }
}

/** An entry too long for its place moves left: cut at the paper's edge, it would read as another figure. */
function totals(page: Page, sums: Field[], place: number): void {
  const zoom = 2
  const widthOf = (text: string) => toGbk(text).length * titleFontPitch * zoom
  page.zoom(zoom, zoom)
  page.text(titleFont, left, page.down(1), '合计')
  sums.forEach(([caption, value], i) => {
    const text = `${caption}: ${value}`
    const x = Math.min(place, Math.max(0, page.width - widthOf(text)))
    const besideLabel = i === 0 && x >= left + widthOf('合计')
    page.text(titleFont, x, besideLabel ? page.down(0) : page.down(1, 30), text)
  })
}

/** Up to three side by side, each with its caption; an unused one leaves its place empty. */
function codes(page: Page, { QRCode1, QRCode2, QRCode3, pageFooter }: PrintSettings): void {
  const slots = [QRCode1, QRCode2, QRCode3].map((code, i) => ({ ...code, x: ((page.width - left) * i) / 3 + left }))
  if (!slots.some(({ label, value }) => label || value)) return
  page.down(2)
  for (const { x, value } of slots) if (value) page.code(x, page.down(0), value)
  page.down(5, 14)
  for (const { x, label } of slots) if (label) page.text(titleFont, x, page.down(0), label)
  if (!pageFooter) page.down(-2)
}

function footer(page: Page, text: string, extra: number): void {
  page.down(1)
  for (const line of text.split('\n')) page.text(titleFont, left, page.down(1, extra), line)
  page.down(-1)
}
