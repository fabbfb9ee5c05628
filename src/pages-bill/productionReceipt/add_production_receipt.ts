/*
 * Declares the entry screen for goods received from a production centre into a warehouse.
 * `pricedStock` supplies the base of the declaration, and `goods` the lines, whose prices are
 * looked up for the chosen centre. A warehouse is needed before goods can be added, and both
 * parties are checked again for the bill as a whole.
 */
import { entryScreen } from '@/bill/entryScreen'
import { goods } from '@/bill/goods'
import { onePriceGrid } from '@/bill/goods/columns'
import { pricedStock, stockGrids, stockPage } from '@/bill/goods/stockBills'
import { date, need, number, party, remark, state } from '@/bill/header/fields'
import { storeField } from '@/bill/header/stores'
import { money, quantity } from '@/bill/header/totals'
import { billKinds } from '@/bill/kinds'

const centre = party({
  id: 'centre',
  label: '生产中心',
  wide: true,
  picker: { route: '/pages-devovi/base/base_btype?kind=SCZX', event: 'sczxData' },
  from: { key: 'FOrganKey', name: 'FSupplierName' },
  standard: { type: 'sczx', stem: 'FOrgan' },
  printedAs: 'FClientName',
})

const store = storeField({ label: '入库仓库', from: { key: 'FOrgan2Key', name: 'FStorageName' } })

/**
 * One map serves the header's columns and the lines, so both name the same centre and warehouse.
 */
const parties = { FOrganKey: centre, FOrgan2Key: store }

/** What a production centre has made goes into a warehouse; a grid of colours and sizes for each style. */
export default entryScreen(billKinds.productionReceipt, {
  ...pricedStock(parties),
  page: stockPage,
  header: [centre, state, store, number, quantity, money, date, remark],
  load: { file: 'PurchasingStorage_MainEdit.Sql', statusKey: 'FKey' },
  checks: [need(centre, '请选择生产中心'), need(store, '请选择入库仓库')],
  lines: goods({
    ...stockGrids,
    spec: onePriceGrid,
    cells: { file: 'PurchasingStorage_DetailEdit.Sql' },
    onEveryLine: parties,
    price: { file: 'GetPurchasingStorage2WithPrice.Sql', for: centre },
    needs: [need(store, '请先选择仓库')],
  }),
})
