import { byStyle } from '@/bill/goods/stockReports'
import { approval, billNumber, dates, stores, styles } from '@/report/filters'
import { tableReport } from '@/report/table'
import type { TableReport } from '@/report/types'

const single = { picker: '/pages-devovi/base/store', params: { multiple: 'false' } } as const

type Details = Pick<
  TableReport,
  'title' | 'module' | 'table' | 'settings' | 'source' | 'frozen' | 'columns' | 'pageSize'
>

/** The lines of transfers in either edition. */
export const details = ({ order, ...report }: Details & { order: string }) =>
  tableReport({
    ...report,
    settingsFirst: ['FCodeEx'],
    filters: [
      billNumber(),
      stores('FOutDepotNameEx', { label: '调出仓库', ...single }),
      stores('FInDepotNameEx', { label: '调入仓库', ...single }),
      styles(),
      approval(),
      dates(undefined, { days: true }),
    ],
    bar: [['状态'], ['单号', '款号'], ['调出仓库', '调入仓库'], ['日期']],
    sort: { fields: byStyle, initial: order },
  })
