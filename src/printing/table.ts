import { startingSizeWidth, usableWidth } from '@/store/printDefaults'
import { exactSum } from '@/utils/numbers'
import { builderOf } from './builders'
import type { Column, PrintRow, PrintSettings, PrintSource, PrintStyle, Scheme } from './types'

export interface Table {
  columns: Column[]
  rows: PrintRow[]
}

/** The bill's lines under the columns that its kind prints. */
export function tableOf(source: PrintSource, settings: PrintSettings, ticked: readonly string[]): Table {
  const { style, columns } = builderOf(source.kind)
  if (columns) {
    const wanted = Object.entries(columns)
      .filter(([key]) => ticked.includes(key))
      .map(([value, column]) => ({ value, ...column }))
    return known(wanted, wanted.length ? source.rows(settings) : [])
  }
  const scheme = schemeOf(settings)
  const wanted = (scheme?.select ?? []).map((column) => ({ ...column, width: usableWidth(column) }))
  if (!scheme || !wanted.length) return { columns: [], rows: [] }
  if (settings.sizeMode !== 'size' || !source.styles) return known(wanted, source.rows(settings))
  const width = style === 'sales' && scheme.sizeNumWidth > 0 ? scheme.sizeNumWidth : startingSizeWidth
  return bySize(wanted, source.styles(settings), width)
}

export function schemeOf({ modelSchemeList = [], modelSchemeCurrent = 0 }: PrintSettings): Scheme | undefined {
  const scheme = modelSchemeList[modelSchemeCurrent]
  if (!scheme && modelSchemeList.length) throw new Error('请重新选择款号打印配置方案')
  return scheme
}

/** Not every bill has all columns of a scheme: those that it lacks aren't printed. */
function known(wanted: Column[], rows: PrintRow[]): Table {
  if (!rows.length) return { columns: wanted, rows }
  const columns = wanted.filter(({ value }) => rows.some((row) => row[value] !== undefined))
  return { columns, rows: columns.length ? rows : [] }
}

const leading = ['modelCode', 'modelName', 'color']
const sizeKey = (name: string) => `size ${name}`

/** One column for each size that any style has, after the style and colour, and a row of totals. */
function bySize(wanted: Column[], styles: PrintStyle[], width: number): Table {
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
  const { columns, rows } = known(wanted, lines)
  if (!rows.length) return { columns, rows }
  const first = columns.filter(({ value }) => leading.includes(value))
  const sizes = names.map((name) => ({ value: sizeKey(name), label: name, width }))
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
