import { moment } from '@/report/cells'
import { suppliers } from '@/report/filters'
import type { CardLine } from '@/report/types'
import type { Row } from '@/utils/rows'

/** What the lists and line reports of cloth share. */

export const bySupplier = suppliers('FSupplierName', {
  picker: '/pages-devovi/base/base_btype',
  params: { kind: 'GYS' },
})

export const byStateAndDate = { 单据状态: 'FApproveState', 单据日期: 'FFormDate' }

export const withPieces =
  (quantity: string, pieces: string, gap = ' ') =>
  (row: Row) =>
    `${row[quantity] ?? ''}${gap}(${row[pieces] ?? ''}匹)`

/** With its number, where the line has one. */
export const colourIn = (column: string) => (row: Row) =>
  `${row[column] ?? ''}${row.FCalcuItem05 ? `(${row.FCalcuItem05})` : ''}`

export const billDate: CardLine = { '单据日期:': moment('FFormDate') }

/** Who made and who audited the bill, and its remark under this label. */
export const signed = (remark: string): CardLine[] => [
  { '制单人:': 'FUpbuilder' },
  { '制单时间:': moment('FUpbuildTime') },
  { '审核人:': 'FApprover' },
  { '审核时间:': moment('FApproveTime') },
  { [remark]: 'FRemark' },
]
