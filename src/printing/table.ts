import { startingSizeWidth, usableWidth } from '@/store/printDefaults'
import { exactSum } from '@/utils/numbers'
import { builderOf } from './builders'
import type { PrintRow, PrintSettings, PrintSource, PrintStyle, Scheme, SchemeColumn } from './types'

/** A column of the printed table. Those with the same `part` stay together when a row takes several lines. */
export interface TableColumn extends SchemeColumn {
  part: number
  /** One of several columns of a kind, such as sizes, which stand at even distances. */
  series?: boolean
}

export interface Table {
  columns: TableColumn[]
  rows: PrintRow[]
}

/** The bill's lines under the columns that its kind prints. */
export function tableOf(source: PrintSource, settings: PrintSettings, ticked: readonly string[]): Table {
  const { style, columns } = builderOf(source.kind)
  if (columns) {
    const wanted = columns.flatMap((part, at) =>
      Object.entries(part)
        .filter(([key]) => ticked.includes(key))
        .map(([value, column]) => ({ value, ...column, part: at })),
    )
    return presentIn(wanted, wanted.length ? source.rows(settings) : [])
  }
  const scheme = schemeOf(settings)
  const wanted = (scheme?.select ?? []).map((column) => ({
    ...column,
    width: usableWidth(column),
    part: partOf(column),
  }))
  if (!scheme || !wanted.length) return { columns: [], rows: [] }
  if (settings.sizeMode !== 'size' || !source.styles) return presentIn(wanted, source.rows(settings))
  const width = style === 'sales' && scheme.sizeNumWidth > 0 ? scheme.sizeNumWidth : startingSizeWidth
  return bySize(wanted, source.styles(settings), width)
}

export function schemeOf({ modelSchemeList = [], modelSchemeCurrent = 0 }: PrintSettings): Scheme | undefined {
  const scheme = modelSchemeList[modelSchemeCurrent]
  if (!scheme && modelSchemeList.length) throw new Error('请重新选择款号打印配置方案')
  return scheme
}

/** The table without the columns that no row has: not every bill has all columns of a scheme. */
function presentIn(wanted: TableColumn[], rows: PrintRow[]): Table {
  if (!rows.length) return { columns: wanted, rows }
  const columns = wanted.filter(({ value }) => rows.some((row) => row[value] !== undefined))
  return { columns, rows: columns.length ? rows : [] }
}

const leading = ['modelCode', 'modelName', 'color']
const partOf = ({ value }: SchemeColumn) => (leading.includes(value) ? 0 : value === 'modelRemark' ? 3 : 2)
const sizeKey = (name: string) => `size ${name}`

/** One column for each size that any style has, after the style and colour, and a row of totals. */
function bySize(wanted: TableColumn[], styles: PrintStyle[], width: number): Table {
  const codes = new Map<string, number>()
  for (const { name, code } of styles.flatMap((style) => style.sizes)) {
    if (!codes.has(name)) codes.set(name, Number(code) || 0)
  }
  const names = [...codes.keys()].sort((a, b) => codes.get(a)! - codes.get(b)!)
  const lines = styles.flatMap((style) =>
    style.rows.map(({ row, bySize }) => ({
      ...row,
      ...Object.fromEntries(names.map((name) => [sizeKey(name), bySize[name] || ''])),
    })),
  )
  const { columns, rows } = presentIn(wanted, lines)
  if (!rows.length) return { columns, rows }
  const first = columns.filter(({ value }) => leading.includes(value))
  const sizes = names.map((name) => ({ value: sizeKey(name), label: name, width, part: 1, series: true }))
  return {
    columns: [...columns.slice(0, first.length), ...sizes, ...columns.slice(first.length)],
    rows: [...rows, subtotal(rows, [...names.map(sizeKey), 'num', 'money'], first[0]?.value)],
  }
}

function subtotal(rows: PrintRow[], summed: string[], first?: string): PrintRow {
  const total = (key: string) => exactSum(rows.map((row) => row[key]))
  return {
    ...Object.fromEntries(summed.map((key) => [key, total(key) || ''])),
    ...(first && { [first]: '小计' }),
  }
}
