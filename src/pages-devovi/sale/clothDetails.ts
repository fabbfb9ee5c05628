/*
 * Holds the filters, sorting, totals and card lines that two detail reports have in common. A
 * report spreads clothDetails first and writes its own keys after it, since later keys win, and
 * builds its card from the two lists of lines.
 */
import { withPieces } from '@/bill/cloth/cards'
import { material, shortMoment, stateByName } from '@/report/cells'
import { approval, billNumber, customers, stores, styles } from '@/report/filters'
import { byClothLine } from '@/report/sorts'
import type { CardLine, CardReport } from '@/report/types'

/**
 * Named so that the shorthand { exact } means exact: true in the three filters below.
 */
const exact = true

/** What the line reports of shipments 3 and returns 3 share. */
export const clothDetails = {
  filters: [
    approval(),
    billNumber(),
    stores('FStoreName', { exact }),
    customers('FOrganName', { exact }),
    styles('FMaterialCode', { label: '货号', exact }),
  ],
  bar: [['状态'], ['单号', '货号'], ['客户', '仓库']],
  sort: { fields: { 客户: 'FOrganName', ...byClothLine }, initial: 'FFormDate Desc', forgotten: true },
  totals: [
    { label: '总数量:', field: 'FTotalNum' },
    { label: '总金额:', field: 'FTotalMoney' },
    { label: '总匹数:', field: 'FTotalNum02' },
    { label: '收款金额:', field: 'FRecvMoney' },
    { label: '其他金额:', field: 'FOtherMoney' },
  ],
} satisfies Partial<CardReport>

/**
 * The open part of the card; each report adds one more line after these.
 */
export const clothLines: CardLine[] = [
  { '单号:': 'FCode', '单据状态:': stateByName },
  { '单据日期:': shortMoment('FFormDate'), '仓库:': 'FStoreName' },
  { '货品:': material, '整单备注:': 'FRemark' },
  { '颜色:': 'FColorName', '数量:': withPieces('FTotalNum', 'FTotalNum02', '') },
  { '总金额:': 'FTotalMoney', '单价:': 'FPrice' },
]

/**
 * Closes the folded part of the card in both reports.
 */
export const auditLines: CardLine[] = [
  { '审核人:': 'FApprover', '制单人:': 'FUpbuilder' },
  { '审核时间:': shortMoment('FApproveTime') },
]
