import { getNowTime } from '@/api/comm'
import { systemName } from '@/platform/phone'
import { globalData } from '@/store/login'
import { isUnseen, sentOf, storedValueOf } from './form'
import type { Column, ColumnField, Columns, Form } from './types'

export function columnValue(form: Form, column: Column) {
  if (typeof column === 'function') return column(form)
  if (typeof column !== 'object') return column
  return isUnseen(form, column) ? undefined : sentOf(form, column)
}

/** What columns hold besides fields. */
export const recordKey = ({ record }: Form) => record.key
export const asText = (field: ColumnField) => (form: Form) => columnValue(form, field)?.toString()

/** Left out while it is empty, or while what it `needs` is, so that the stored value stays. */
export const whenSet = (column: Column, needs?: Column) => (form: Form) => {
  const value = columnValue(form, column)
  return value === '' || (needs && columnValue(form, needs) === '') ? undefined : value
}

/** Left out while there is nothing to write; a stored value that was emptied here is emptied there too. */
export const whenSetOrCleared = (field: ColumnField) => (form: Form) => {
  const value = sentOf(form, field)
  return value === '' && field.sent(storedValueOf(form, field)) === '' ? undefined : value
}

/** Who saved the record last, and when. */
export const author: Columns = {
  FUpbuilderKey: () => globalData.userInfo.FKey,
  FUpbuilder: () => globalData.userInfo.FName,
  FUpbuildTime: getNowTime,
}

export const authorAndPhone: Columns = { FUpbuilderIP: `来自${systemName}系统手机`, ...author }
