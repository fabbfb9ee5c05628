import { styles } from '@/report/filters'
import type { ReportColumn } from '@/report/types'

export const goodsFilter = styles('FMaterialCode', { label: '货品' })

// The columns that name a row of the order and sales summaries. The column settings show longer labels.
export const customer: ReportColumn = { field: 'FOrganName', label: '客户', setting: { label: '客户名称' } }
export const styleCode: ReportColumn = { field: 'FMaterialCode', label: '货号', setting: { label: '货品编号' } }
export const styleName: ReportColumn = { field: 'FMaterialName', label: '货名', setting: { label: '货品名称' } }
export const colourName: ReportColumn = { field: 'FColorName', label: '颜色' }
