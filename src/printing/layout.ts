import { shownText } from '@/utils/numbers'
import type { Place } from './arrangement'
import { builderOf } from './builders'
import { writeCodes } from './codes'
import { tickedFields, type PrintField } from './fields'
import { PrintPage, type PlacedText } from './page'
import { placesOf } from './places'
import { sheetsFor } from './sheets'
import { schemeOf, tableOf, type Table, type TableColumn } from './table'
import type { PrintRow, PrintSettings, PrintSource, SchemeColumn } from './types'

const titleFont = 8
const fieldFont = 40
const maker = '本报表来自启澜软件'

/** How the table is set: font and magnification, and the extra dots above the rule of a row and above its cells. */
const faces = {
  fixed: { font: 8, zoom: 1, rule: 0, cell: -20 },
  small: { font: 8, zoom: 1, rule: 0, cell: -22 },
  large: { font: 55, zoom: 2, rule: 10, cell: -20 },
} as const

/**
 * `sumRule`: extra dots above the totals, for a table with columns and without. `sumTenths`: where the totals start, in
 * tenths of the paper's width. `endZoom`: how high the closing texts are.
 */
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
  const fields = (captions = {}) => tickedFields(captions, source.values, ticked)
  const [header, sums, balances] = [fields(builder.header), fields(builder.sums), fields(builder.balances)]
  const closing = fields({ remark: '整单备注', PrintTime: '打印时间' })
  const table = tableOf(source, settings, ticked)
  const texts = textsOf(table, settings, builder.style === 'sales')

  const write = (page: PrintPage): PrintPage => {
    for (let copy = 1; copy <= settings.pagePortion; copy++) {
      const footed = settings.pageFooterFit || copy === settings.pagePortion
      if (copy > 1) page.down(5)
      writeTitle(page, settings)
      if (header.length) {
        page.rule(1)
        page.type(fieldFont, 1, 2)
        writeFields(page, header)
      }
      if (table.rows.length) {
        page.rule(1, header.length ? 40 : 0)
        writeTable(page, table.columns, texts, settings, builder.style === 'sales', breakLine)
      }
      if (sums.length) {
        page.rule(1, style.sumRule[table.columns.length ? 0 : 1])
        writeTotals(page, sums, (style.sumTenths * page.sheet.width) / 10)
      }
      if (balances.length) {
        page.rule(1, 40)
        page.type(fieldFont, 1, 2)
        page.align('left')
        writeFields(page, balances)
      }
      page.type(titleFont, 1, style.endZoom)
      page.rule(1, 40)
      closing.forEach((field, i) => {
        page.down(1, i ? 20 : 0)
        page.row(spaced(page, field))
      })
      if (isGoods) writeCodes(page, settings)
      if (settings.pageFooter && (footed || !isGoods)) writeFooter(page, settings.pageFooter, isGoods ? 10 : 0)
      if (isGoods ? footed : builder.style === 'fixed') page.type(titleFont, 1, 1)
      if (footed) {
        page.down(5)
        page.row({ x: page.sheet.left, text: maker })
      }
    }
    return page
  }
  const [first, ...others] = sheetsFor(settings.pageWidth)
  return others
    .reduce((page, sheet) => (page.failed ? write(new PrintPage(sheet)) : page), write(new PrintPage(first)))
    .whole()
}

/** Short captions are spread to the width of four characters, and long values stay beside them. */
function spaced({ sheet: { left } }: PrintPage, [caption, value]: PrintField): PlacedText {
  const between = { 2: '    ', 3: ' ' }[caption.length] ?? ''
  return { x: left, text: `${[...caption].join(between)}: ${value}`, indent: 10 }
}

function writeTitle(page: PrintPage, { title, pageHeader }: PrintSettings): void {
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

/** Writes two fields to a row, or one if they don't fit. An address always gets a row of its own. */
function writeFields(page: PrintPage, fields: PrintField[]): void {
  const { width, right: end, gap } = page.sheet
  const half = width / 2
  const besideEachOther = (one: PlacedText, other: PlacedText) =>
    page.fits(page.measure(one.text), other.x - page.between(one.text, other.text) - one.x) &&
    page.fits(page.measure(other.text), end - other.x)
  const rows: PlacedText[][] = []
  for (let i = 0; i < fields.length; i += 2) {
    const [one, other] = fields.slice(i, i + 2).map((field) => spaced(page, field)) as [PlacedText, PlacedText?]
    const right = other && fields[i + 1]![0] !== '送货地址' && { ...other, x: half + gap }
    if (right && besideEachOther(one, right)) rows.push([one, right])
    else rows.push([one], ...(other ? [[other]] : []))
  }
  rows.forEach((row, i) => {
    page.down(1, i ? 20 : 0)
    page.row(...row)
  })
}

/** The headings, then the cells of each row. */
function textsOf({ columns, rows }: Table, { colorMode, modelNameLength = 0 }: PrintSettings, isSale: boolean) {
  const heading = ({ value, label }: SchemeColumn) =>
    isSale && colorMode === 'simple' && value === 'color' ? '色' : label
  const cell = (row: PrintRow, key: string) => {
    const value = row[key]
    const isName = key === 'modelCode' || key === 'modelName'
    return isName && modelNameLength > 0 && typeof value === 'string'
      ? value.slice(0, modelNameLength)
      : shownText(value)
  }
  return [columns.map(heading), ...rows.map((row) => columns.map(({ value }) => cell(row, value)))]
}

function writeTable(
  page: PrintPage,
  columns: TableColumn[],
  texts: string[][],
  settings: PrintSettings,
  isSale: boolean,
  breakLine: boolean,
): void {
  const scheme = schemeOf(settings)
  const face = faces[!scheme ? 'fixed' : scheme.fontSize === 1 ? 'small' : 'large']
  page.type(face.font, face.zoom, face.zoom)
  const places = page.failed ? [] : placesOf(columns, texts, page)
  if (page.failed) return
  texts.forEach((cells, at) => {
    if (at) page.rule(1, face.rule)
    page.down(1, face.cell)
    const isFilled = (line: Place[]) => line.some(({ column }) => cells[column]!.trim())
    // Only the last lines can be left out, or the texts behind them would move up under other headings.
    const seen = places.filter((_, i) => !i || places.slice(i).some(isFilled))
    seen.forEach((line, i) => {
      if (i) page.nextLine()
      // Nobody counts white lines.
      const isWhite = seen.length > 1 && !isFilled(line)
      page.row(...line.map(({ column, x, room }) => ({ x, room, text: isWhite ? '-' : cells[column]! })))
    })
    if (!at) return
    if (breakLine && settings.sizeMode === 'size') page.rule(1, face.rule)
    if (isSale) page.down(settings.modelDownRows ?? 0)
  })
}

/** Writes the totals. One that is too long for its place moves left; on a sheet with gaps, the others move with it. */
function writeTotals(page: PrintPage, sums: PrintField[], place: number): void {
  const texts = sums.map(([caption, value]) => `${caption}: ${value}`)
  page.type(titleFont, 2, 2, texts)
  const { left, right, gap } = page.sheet
  const label = { x: left, text: '合计' }
  const places = texts.map((text) => Math.min(place, right - page.measure(text)))
  const entries = texts.map((text, i) => ({ text, x: gap ? Math.min(...places) : places[i]! }))
  const labelled = entries[0]!.x >= label.x + page.measure(label.text) + gap
  const [first, ...others] = entries.map((entry) => [entry])
  const rows = [...(labelled ? [[label, ...first!]] : [[label], first!]), ...others]
  rows.forEach((row, i) => {
    page.down(1, i ? 30 : 0)
    page.row(...row)
  })
}

function writeFooter(page: PrintPage, text: string, extra: number): void {
  page.down(1)
  for (const line of text.split('\n')) {
    page.down(1, extra)
    page.row({ x: page.sheet.left, text: line })
  }
  page.down(-1)
}
