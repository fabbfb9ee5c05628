import { storedFigure, storedText, type Row } from '@/utils/rows'
import type { LineSpec } from './lineSpec'
import type { Style } from './types'

/** What is true of a field of a line on every bill; what differs from bill to bill is in their `LineSpec`. */
type Field = {
  label: string
  /** What a new line holds. Without it the field starts empty. */
  starts?: Start
  /** What is saved while it is empty. */
  empty?: string
  /** It is shown on a folded line, too. */
  folded?: true
} & Filled

type Start = (spec: LineSpec, style: Style) => string

/** Numbers and texts are typed, names chosen from a list. */
type Filled =
  | { as: 'number' | 'text' }
  | { as: 'name'; list: 'saleTypes' | 'colours' | 'grades' }
  /** Its value is a key; `from` is the column that names it in the rows of a stored bill. */
  | { as: 'partner'; pick: 'pickSupplier' | 'pickGroup'; from: string }
  /** Filled from the style and never by the user. `from` is a column of the picked style, which may hold a number. */
  | { as: 'given'; from: string; isNumber?: true }
  | { as: 'given'; starts: Start }

/** The price of a style for which the server names none. */
const unpriced = ({ shape }: LineSpec) => (shape === 'grid' ? '10.00' : '0')

const table = {
  quantity: { label: '数量', as: 'number', starts: ({ newQuantity = '' }) => newQuantity },
  listPrice: { label: '原价', as: 'number', starts: unpriced, empty: '0' },
  price: { label: '单价', as: 'number', starts: unpriced, empty: '0' },
  discount: { label: '折扣', as: 'number', starts: () => '10', empty: '0' },
  unit: { label: '单位', as: 'given', starts: (_, { unit }) => unit },
  remark: { label: '备注', as: 'text' },
  saleType: { label: '销售类型', as: 'name', list: 'saleTypes' },
  colour: { label: '颜色', as: 'name', list: 'colours' },
  spec: { label: '规格', as: 'text' },
  supplier: { label: '供应商', as: 'partner', pick: 'pickSupplier', from: 'FSupplierName' },
  bedNo: { label: '床次', as: 'given', from: 'FBedOrder', folded: true },
  openQuantity: { label: '未交活', as: 'given', from: 'FResidueNum', isNumber: true, empty: '0', folded: true },
  group: { label: '返修小组', as: 'partner', pick: 'pickGroup', from: 'RePairGroupName', folded: true },
  process: { label: '返工工艺', as: 'text' },
  grade: { label: '返修品级', as: 'name', list: 'grades' },
} satisfies Record<string, Field>

export type LineField = keyof typeof table

export const lineFields: Readonly<Record<LineField, Field>> = table

export const isField = (source = ''): source is LineField => source in lineFields

const entries = Object.entries(lineFields) as [LineField, Field][]

export const startsOf = (...of: Parameters<Start>) =>
  Object.fromEntries(entries.map(([id, { starts }]) => [id, starts?.(...of) ?? ''])) as Record<LineField, string>

/** What a row says of a field in one of its columns. */
export function readField(field: LineField, row: Row, column: string): string | null | undefined {
  const described = lineFields[field]
  const isNumber = described.as === 'number' || 'isNumber' in described
  return (isNumber ? storedFigure : storedText)(row, column)
}

/** What a row says in the columns of such fields. */
export const textsFrom = (row: Row, as: 'given' | 'partner'): Partial<Record<LineField, string>> =>
  Object.fromEntries(
    entries.flatMap(([id, field]) =>
      field.as === as && 'from' in field ? [[id, readField(id, row, field.from) ?? '']] : [],
    ),
  )
