import { builderOf } from './builders'
import { fieldsOf, textOf, type Field } from './fields'
import { Page, type Text } from './page'
import { placesOf } from './places'
import { schemeOf, tableOf, type Table } from './table'
import type { Column, PrintRow, PrintSettings, PrintSource } from './types'

const titleFont = 8
const fieldFont = 40
const codeHeight = 214
const maker = '本报表来自启澜软件'

/** How lines are set: font and magnification, and the extra dots before a row's rule and before its cells. */
const faces = {
  fixed: { font: 8, zoom: 1, rule: 0, cell: -20 },
  small: { font: 8, zoom: 1, rule: 0, cell: -22 },
  large: { font: 55, zoom: 2, rule: 10, cell: -20 },
} as const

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

  const write = (page: Page): Page => {
    for (let copy = 1; copy <= settings.pagePortion; copy++) {
      const footed = settings.pageFooterFit || copy === settings.pagePortion
      if (copy > 1) page.down(5)
      title(page, settings)
      if (header.length) {
        page.rule(1)
        page.type(fieldFont, 1, 2)
        pairs(page, header)
      }
      if (table.rows.length) {
        page.rule(1, header.length ? 40 : 0)
        lines(page, table, settings, builder.style === 'sales', breakLine)
      }
      if (sums.length) {
        page.rule(1, style.sumRule[table.columns.length ? 0 : 1])
        totals(page, sums, (style.sumTenths * page.width) / 10)
      }
      if (balances.length) {
        page.rule(1, 40)
        page.type(fieldFont, 1, 2)
        page.align('left')
        pairs(page, balances)
      }
      page.type(titleFont, 1, style.endZoom)
      page.rule(1, 40)
      closing.forEach((field, i) => {
        page.down(1, i ? 20 : 0)
        page.row(spaced(page, field))
      })
      if (isGoods) codes(page, settings)
      if (settings.pageFooter && (footed || !isGoods)) footer(page, settings.pageFooter, isGoods ? 10 : 0)
      if (isGoods ? footed : builder.style === 'fixed') page.type(titleFont, 1, 1)
      if (footed) {
        page.down(5)
        page.row({ x: page.left, text: maker })
      }
    }
    return page
  }
  const width = settings.pageWidth * 8
  const page = write(new Page(width, 0))
  // Texts may touch where all have room; once one has to be set anew, the whole page gets some air.
  return (page.crowded ? write(new Page(width, 12)) : page).whole()
}

/** Short captions are spread to the width of four characters, and long values stay beside them. */
function spaced({ left }: Page, [caption, value]: Field): Text {
  const between = { 2: '    ', 3: ' ' }[caption.length] ?? ''
  return { x: left, text: `${[...caption].join(between)}: ${value}`, indent: 10 }
}

function title(page: Page, { title, pageHeader }: PrintSettings): void {
  page.align('centre')
  page.type(titleFont, 3, 3, [title], 2)
  page.centred(title)
  page.down(0, 70)
  if (pageHeader) {
    page.align('centre')
    page.type(fieldFont, 1, 2)
    page.down(1)
    page.centred(pageHeader)
    page.down(1)
  }
  page.align('left')
}

/** Two to a row, or one where they don't fit; an address needs a row of its own. */
function pairs(page: Page, fields: Field[]): void {
  const half = page.width / 2
  const besideEachOther = (one: Text, other: Text) =>
    page.fits(page.measure(one.text), half - one.x) && page.fits(page.measure(other.text), page.right - other.x)
  const rows: Text[][] = []
  for (let i = 0; i < fields.length; i += 2) {
    const [one, other] = fields.slice(i, i + 2).map((field) => spaced(page, field)) as [Text, Text?]
    const right = other && fields[i + 1]![0] !== '送货地址' && { ...other, x: half + page.gap }
    if (right && besideEachOther(one, right)) rows.push([one, right])
    else rows.push([one], ...(other ? [[other]] : []))
  }
  rows.forEach((row, i) => {
    page.down(1, i ? 20 : 0)
    page.row(...row)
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
  const texts = [columns.map(heading), ...rows.map((row) => columns.map(({ value }) => cell(row, value)))]

  page.type(face.font, face.zoom, face.zoom)
  const places = placesOf(columns, texts, page)
  texts.forEach((cells, at) => {
    if (at) page.rule(1, face.rule)
    page.down(1, face.cell)
    places.forEach((line, i) => {
      if (i) page.nextLine()
      page.row(...line.map(({ column, x, room }) => ({ x, room, text: cells[column]! })))
    })
    if (!at) return
    if (breakLine && settings.sizeMode === 'size') page.rule(1, face.rule)
    if (isSale) page.down(settings.modelDownRows ?? 0)
  })
}

/** An entry too long for its place moves left, and on a page that is set anew the others with it. */
function totals(page: Page, sums: Field[], place: number): void {
  const texts = sums.map(([caption, value]) => `${caption}: ${value}`)
  page.type(titleFont, 2, 2, texts)
  const label = { x: page.left, text: '合计' }
  const places = texts.map((text) => Math.min(place, page.right - page.measure(text)))
  const entries = texts.map((text, i) => ({ text, x: page.gap ? Math.min(...places) : places[i]! }))
  const labelled = entries[0]!.x >= label.x + page.measure(label.text) + page.gap
  const [first, ...others] = entries.map((entry) => [entry])
  const rows = [...(labelled ? [[label, ...first!]] : [[label], first!]), ...others]
  rows.forEach((row, i) => {
    page.down(1, i ? 30 : 0)
    page.row(...row)
  })
}

/** Up to three side by side, each with its caption; an unused one leaves its place to the one before. */
function codes(page: Page, { QRCode1, QRCode2, QRCode3, pageFooter }: PrintSettings): void {
  const slots = [QRCode1, QRCode2, QRCode3].map((code, i) => ({
    ...code,
    x: ((page.width - page.left) * i) / 3 + page.left,
  }))
  const filled = (member: 'label' | 'value') =>
    slots
      .flatMap(({ x, [member]: text }) => (text ? { x, text } : []))
      .map(({ x, text }, i, all) => ({ x, text, room: (all[i + 1]?.x ?? page.width) - page.gap - x }))
  const [labels, values] = [filled('label'), filled('value')]
  if (!labels.length && !values.length) return
  page.down(2)
  for (const { x, text, room } of values) page.code(x, text, labels.length ? Math.min(room, codeHeight) : room)
  page.down(0, codeHeight)
  page.row(...labels)
  if (!pageFooter) page.down(-2)
}

function footer(page: Page, text: string, extra: number): void {
  page.down(1)
  for (const line of text.split('\n')) {
    page.down(1, extra)
    page.row({ x: page.left, text: line })
  }
  page.down(-1)
}
