/*
 * Lists production receipts on the shared delivery layout, with separate queries for the rows and
 * the totals.
 */
import { deliveries } from '@/bill/goods/stockLists'
import { billKinds } from '@/bill/kinds'
import { billList } from '@/bill/list'
import { stores } from '@/report/filters'

/**
 * Filters on FSupplierName but uses the stores filter, so a centre is picked like a store of kind
 * SCZX.
 */
const centres = stores('FSupplierName', { label: '生产中心', params: { kind: 'SCZX' } })

export default billList(billKinds.productionReceipt, () => ({
  ...deliveries(centres, '入库仓库'),
  source: { rows: 'PurchasingStorage_ListRep.sql', totals: 'PurchasingStorage_ListSum.Sql', type: 'IPHONE_Bill' },
}))
