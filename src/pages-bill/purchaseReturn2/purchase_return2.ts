/*
 * Lists returns to suppliers on the shared delivery layout, but with its own sorting.
 */
import { deliveries } from '@/bill/goods/stockLists'
import { billKinds } from '@/bill/kinds'
import { billList } from '@/bill/list'
import { suppliers } from '@/report/filters'

/**
 * sort replaces the one from deliveries as a whole, not field by field, so each wanted field must
 * be listed here.
 */
export default billList(billKinds.purchaseReturn2, () => ({
  ...deliveries(suppliers('FSupplierName'), '仓库', { '业务员:': 'FTrMan' }),
  source: {
    rows: 'PurchasingRetStorage2_ListRep.sql',
    totals: 'PurchasingRetStorage2_ListSum.Sql',
    type: 'IPHONE_Bill',
  },
  sort: {
    fields: {
      调出仓名: 'FOutStoreName',
      调入仓名: 'FInStoreName',
      单号: 'FCode',
      单据状态: 'FApproveState',
      单据日期: 'FFormDate',
    },
    initial: 'FFormDate DESC',
  },
}))
