import { getNowTime } from '@/api/comm'
import { toast } from '@/components/dialogs'
import { chooseDateTime } from '@/components/sheets'
import { systemParam } from '@/store/common'
import { daysBack } from '@/utils/dates'
import { may } from '../state'
import type { Bill } from '../types'
import type { DateField } from './types'
import { textOf } from './values'

const dayOf = (moment: string) => moment.split(' ')[0]

/** If a new bill was left lying overnight, its dates become today's, except those that the user has picked. */
export function goOnToToday(bill: Bill): void {
  const { data, declared } = bill
  const { presetDate, texts, picked } = data
  const now = getNowTime()
  if (data.stored || data.mayBeSaved || !may(bill, 'note') || dayOf(presetDate) === dayOf(now)) return
  for (const field of declared.header) {
    if (field.as !== 'date' || picked.includes(field.id) || textOf(bill, field) !== presetDate) continue
    if (field.free) texts[field.id] = now
    else data.date = now
  }
  data.presetDate = now
}

/** A bill's own date lies between the company's earliest day and today; other dates are free. */
export async function changeDate(bill: Bill, field: DateField): Promise<void> {
  const { data } = bill
  const year = new Date().getFullYear()
  if (field.free) {
    const chosen = await chooseDateTime(data.texts[field.id] || data.date, {
      min: `${year - 60}-01-01`,
      max: `${year + 2}-12-31`,
    })
    if (!chosen) return
    data.texts[field.id] = chosen
    data.picked.push(field.id)
    return
  }
  // A company that sets no limit has 999999 there, which no wheel can show.
  const earliest = daysBack(Math.min(systemParam(13602, 0), 36_500))
  const min = `${earliest.slice(0, 4)}-01-01`
  const chosen = await chooseDateTime(data.date, { min, max: `${year}-12-31` })
  if (!chosen) return
  const day = chosen.slice(0, 10)
  if (day < earliest || day > daysBack(0)) return toast('单据日期超出了系统设置范围')
  data.date = chosen
  data.picked.push(field.id)
}
