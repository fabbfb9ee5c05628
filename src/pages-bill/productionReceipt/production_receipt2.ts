/*
 * Lists supplier receipts on the shared delivery layout, with the salesman added.
 */
import { deliveries } from '@/bill/goods/stockLists'
import { billKinds } from '@/bill/kinds'
import { billList } from '@/bill/list'
import { suppliers } from '@/report/filters'
import { rowReceiptTitle } from './titles'

/**
 * The title follows the spread, so it wins over one from deliveries; it is '' for an edition that
 * titles does not know.
 */
export default billList(billKinds.productionReceipt2, () => ({
  ...deliveries(suppliers('FSupplierName'), '仓库', { '业务员:': 'FTrMan' }),
  title: rowReceiptTitle(),
  source: { rows: 'PurchasingStorage2_ListRep.sql', totals: 'PurchasingStorage2_ListSum.Sql', type: 'IPHONE_Bill' },
}))
