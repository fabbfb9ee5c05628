import { getNowTime } from '@/api/comm'
import { systemName } from '@/platform/phone'
import { globalData } from '@/store/login'
import { isAsRead, isUnseen, sentOf, storedValueOf } from './form'
import type { ColumnField, ColumnSource, Form, RecordColumn, RecordColumns, Scalar } from './types'

export function columnValue(form: Form, column: RecordColumn): Scalar | undefined {
  if (typeof column === 'function') return column(form)
  if (typeof column !== 'object') return column
  if (!('whenSet' in column)) return isUnseen(form, column) ? undefined : sentOf(form, column)
  const value = columnValue(form, column.whenSet)
  return value === '' && !isStored(form, column.whenSet) ? undefined : value
}

const isStored = (form: Form, source: ColumnSource) =>
  typeof source === 'object' && source.sent(storedValueOf(form, source)) !== ''

/** An update leaves the column out: the server has this very value, even if an unanswered save should still arrive. */
export const isLeftOut = (form: Form, column: RecordColumn) =>
  typeof column === 'object' &&
  !('whenSet' in column) &&
  [form.storedValues, ...form.unanswered].every((known) => isAsRead(form, column, known))

/** What a column can hold instead of a field. */
export const recordKey = ({ record }: Form) => record.key
export const asText = (field: ColumnField) => (form: Form) => columnValue(form, field)?.toString()

/** Who saved the record last, and when. */
export const author: RecordColumns = {
  FUpbuilderKey: () => globalData.userInfo.FKey,
  FUpbuilder: () => globalData.userInfo.FName,
  FUpbuildTime: getNowTime,
}

export const authorAndPhone: RecordColumns = { FUpbuilderIP: `来自${systemName}系统手机`, ...author }
