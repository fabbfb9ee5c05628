import { moment, stateByCode } from '@/report/cells'
import { billNumber, stores } from '@/report/filters'
import type { CardLine, CardReport, PickFilter } from '@/report/types'
import { billTotals, openingDates, openingStates } from '../list'

/** What the lists of receipts, returns and counts share. */

export const byNumberStateAndDate = { 单号: 'FBillCode', 单据状态: 'FApproveState', 单据日期: 'FFormDate' }

/** Picked among the warehouses for finished goods. */
export const goodsStores = (column: string, more?: Partial<PickFilter>) =>
  stores(column, { picker: '/pages-bill/endSection/select_store', params: {}, ...more })

/** The end of a card, from the bill's date on. */
export const history = (besideMaker?: CardLine): CardLine[] => [
  { '单据日期:': moment('FFormDate') },
  { '制单人:': 'FUpbuilder', ...besideMaker },
  { '制单日期:': moment('FUpbuildTime') },
  { '审核人:': 'FApprover' },
  { '审核日期:': moment('FApproveTime') },
  { '本单备注:': 'FRemark' },
]

/** Bills between a warehouse and whoever delivers to it, whose name the server gives as a supplier's. */
export const deliveries = (party: PickFilter, store: string, besideMaker?: CardLine) =>
  ({
    filters: [
      openingStates(),
      billNumber('FBillCode'),
      party,
      stores('FStorageName', { label: store }),
      openingDates(),
    ],
    bar: [['状态'], ['单号'], [party.label, store], ['日期']],
    sort: {
      fields: { [party.label]: 'FSupplierName', [store]: 'FStorageName', ...byNumberStateAndDate },
      initial: 'FFormDate DESC',
    },
    totals: billTotals,
    card: {
      title: { [`${party.label}: `]: 'FSupplierName' },
      lines: [
        { [`${store}:`]: 'FStorageName', '单据状态:': stateByCode },
        { '单号:': 'FBillCode' },
        { '数量:': 'FTotalNum', '金额:': 'FTotalMoney' },
        ...history(besideMaker),
      ],
    },
  }) satisfies Partial<CardReport>
