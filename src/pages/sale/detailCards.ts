import { approval, billNumber, customers, dates, stores, styles } from '@/report/filters'
import { cardReport } from '@/report/cards'
import type { CardReport } from '@/report/types'
import { aWeekAgo } from '@/utils/dates'
import type { Row } from '@/utils/rows'

/** Finds a style by its number or its name, whichever the picker returns. */
export const goods = styles(['FMaterialName', 'FMaterialCode'], { label: '货品', picker: '/pages/select/selectModel' })

export const bracketed = (value: unknown) => (value ? `(${value})` : '')

/** The colour with the size, if there is one. */
export const colour = ({ FColorName, FSizeName }: Row) => `${FColorName ?? ''}${bracketed(FSizeName)}`

interface DetailCards extends Pick<CardReport, 'title' | 'module' | 'card' | 'totals'> {
  /** The name of the report's two files. */
  file: string
}

/** The lines of shipments or returns, a card for each. */
export const detailCards = ({ file, ...report }: DetailCards) =>
  cardReport({
    ...report,
    source: { rows: `${file}Rep.sql`, totals: `${file}Sum.sql`, type: 'IPHONE_RII' },
    filters: [
      approval(),
      billNumber(),
      stores('FStoreName', { picker: '/pages/select/selectStore', params: {}, within: true }),
      customers('FOrganName', { within: true }),
      goods,
      dates(aWeekAgo, { waits: true }),
    ],
    bar: [['状态'], ['单号', '仓库'], ['客户', '货品'], ['日期']],
    sort: {
      fields: {
        订单状态: 'FApproveState',
        单据: 'FCode',
        客户名称: 'FOrganName',
        仓库: 'FStoreName',
        货品: 'FMaterialName',
      },
      initial: 'FCode DESC',
    },
    countLabel: '合计: ',
    reloadOnShow: true,
  })
