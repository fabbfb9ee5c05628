import { getNowTime } from '@/api/comm'
import { toast } from '@/components/dialogs'
import { chooseDateTime } from '@/components/sheets'
import { systemParam } from '@/store/common'
import { daysBack } from '@/utils/dates'
import type { Bill } from '../types'
import type { DateField } from './types'

const dayOf = (moment: string) => moment.split(' ')[0]

/** A new bill that has stood open overnight is one of today, but for the dates that were picked. */
export function goOnToToday({ data }: Bill): void {
  const { begunAt, texts } = data
  const now = getNowTime()
  if (data.stored || data.versions.length > 1 || dayOf(begunAt) === dayOf(now)) return
  if (data.date === begunAt) data.date = now
  for (const id in texts) if (texts[id] === begunAt) texts[id] = now
  data.begunAt = now
}

/** A bill's own date lies between the company's earliest day and today; other dates are free. */
export async function changeDate({ data }: Bill, field: DateField): Promise<void> {
  const year = new Date().getFullYear()
  if (field.free) {
    const chosen = await chooseDateTime(data.texts[field.id] || data.date, {
      min: `${year - 60}-01-01`,
      max: `${year + 2}-12-31`,
    })
    if (chosen) data.texts[field.id] = chosen
    return
  }
  const earliest = daysBack(systemParam(13602, 0))
  const min = `${earliest.slice(0, 4)}-01-01`
  const chosen = await chooseDateTime(data.date, { min, max: `${year}-12-31` })
  if (!chosen) return
  const day = chosen.slice(0, 10)
  if (day < earliest || day > daysBack(0)) return toast('单据日期超出了系统设置范围')
  data.date = chosen
}
