import { approvalStates } from '@/utils/approval'
import { formatDate } from '@/utils/dates'
import { fprice, shownText } from '@/utils/numbers'
import type { Row } from '@/utils/rows'
import type { CellSource, Item, ReportColumn, Tone } from './types'

export const cellValue = (cell: CellSource, row: Row) => (typeof cell === 'function' ? cell(row) : row[cell])

const serverTime = /^\d{4}-\d\d-\d\d \d\d:[\d.:]+$/

/** What a cell says: figures without noise, times as people write them. */
export function cellText(value: unknown): string {
  return typeof value === 'string' && serverTime.test(value) ? formatDate(value) : shownText(value)
}

const stateOf = ({ FApproveState }: Row) => approvalStates[Math.min(Number(FApproveState ?? 0), 2)]
export const approvalName = (row: Row) => stateOf(row)?.text
export const approvalTone = (row: Row) => stateOf(row)?.tone

/** The state on a card: by its code, or in the server's own words. */
export const stateByCode: Item = { value: approvalName, tone: approvalTone }
export const stateByName: Item = { value: 'FApproveStateName', tone: approvalTone }

/** The tone of an approval state that comes as a text, like "未审核(0)" or "未". */
export function toneOfText(text: string): Tone {
  const name = text.replace(/^审/, '已')
  return approvalStates.find(({ text }) => text[0] === name[0])?.tone
}

/** With two decimals at most, and 0 for nothing; for a cell or a total. */
export const rounded = (field: string) => (row: Row) => fprice(row[field])

/** The two pictures of a style or material, which the user hides together. */
export const pictures: readonly ReportColumn[] = [1, 2].map((number) => ({
  field: `FPhoto${number}Path`,
  label: `图片${number}`,
  as: 'picture',
  setting: { key: 'picture', label: '图片' },
}))

/** A date, with or without a time; the server's empty one shows nothing. */
export const moment = (field: string) => (row: Row) => formatDate(row[field])

/** To the minute, with the year in two digits. */
export const shortMoment = (field: string) => (row: Row) => formatDate(row[field]).slice(2).split(':', 2).join(':')

/** 棉布(B001) */
export const material = (row: Row) => `${row.FMaterialName ?? ''}(${row.FMaterialCode ?? ''})`
