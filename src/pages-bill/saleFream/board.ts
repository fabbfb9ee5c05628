import type { Ref } from 'vue'
import { chooseOne } from '@/components/sheets'
import { datesApart } from '@/report/filters'
import type { Action, DateFilter, ReportColumn } from '@/report/types'
import { getAgoYear } from '@/utils/dates'

export const type = 'IPHONE_Comm'

/** This year's days, without a time. */
export const boardDates = (more?: Partial<DateFilter>) =>
  datesApart(getAgoYear, { params: { first: '$rep_DateStart$', last: '$rep_DateEnd$' }, days: true, ...more })

export const totalsHead = (count: number) => [`合计：${count}笔`]

/** The quantities of a drill-down. */
export const quantities: ReportColumn[] = [
  { field: 'FSaleNum', label: '销售数', total: true },
  { field: 'FSaleRetNum', label: '退货数', total: true },
  { field: 'FNetSaleNum', label: '净销数', total: true },
]

/** A button that says which of its labels is chosen, and offers the others. */
export const choiceButton = (labels: readonly string[], chosen: Ref<number>, then: Action['tap']): Action => ({
  get label() {
    return labels[chosen.value]!
  },
  async tap(report) {
    const at = await chooseOne(labels, { current: labels[chosen.value] })
    if (at === undefined) return
    chosen.value = at
    await then(report)
  },
})
