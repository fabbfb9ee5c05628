/*
 * Builds the entry screen that shipments and customer returns share, with the declaration worked
 * out for each kind. What both have in common comes from shipping, the grid is read and saved by
 * goods, and lines can be imported from earlier bills: orders for a shipment, shipments for a
 * return.
 */
import { entryScreen } from '@/bill/entryScreen'
import { goods } from '@/bill/goods'
import { checkFields, mendKeys } from '@/bill/goods/preparations'
import { billKinds } from '@/bill/kinds'
import { tablePage } from '@/bill/patterns'
import { addressOfCustomer } from '@/bill/sales/address'
import { loggedChanges } from '@/bill/sales/changeLog'
import { gridImport, otherOrder, type ImportSource } from '@/bill/sales/imports'
import { shipping } from '@/bill/sales/shipping'
import type { Check } from '@/bill/types'
import { returnGrid, shipmentGrid } from './lines'

const orders: ImportSource = {
  picker: '/pages-devovi/select/selectCustomerOrder',
  kind: '1000',
  rest: { file: 'GetOneOrderResiduDetail.sql' },
}
const shipments: ImportSource = {
  picker: '/pages-devovi/select/selectCustomerInvoice',
  kind: '1003',
  rest: { file: 'GetOneSaleResiduDetail.Sql' },
}

/**
 * One part with a count other than 0 is enough, be it goods or money. Undefined means no
 * objection, and a text is the objection itself.
 */
const goodsOrMoney: Check = ({ parts }) => (parts.some(({ count }) => count) ? undefined : '业务和财务至少输入一条')

/** Goods shipped to a customer, or taken back from him: a grid of colours and sizes for each style. */
export default entryScreen([billKinds.shipment, billKinds.customerReturn], (kind) => {
  const isReturn = kind === billKinds.customerReturn
  const { declaration, columns, ...common } = shipping(isReturn, { numeric: true })
  const params = { $rep_kind$: kind.kind }

  // The declaration is spread first, so the keys below replace its own. Its checks would be lost
  // that way and are therefore spread again, with goodsOrMoney after them.
  return {
    ...declaration,
    page: {
      ...tablePage,
      params: [...tablePage.params, 82006, 82007, 82008, 82011],
      ignoresEmpty: false,
      capitalKey: true,
    },
    columns: { ...columns.first, ...columns.details, ...columns.way, ...columns.settled },
    lines: goods({
      ...common.goods,
      spec: isReturn ? returnGrid : shipmentGrid,
      prepare: [mendKeys('UpdateSzieColorSaleBillMasterKey.Sql'), checkFields],
      lines: { file: 'CustomerSale_KhListEdit.Sql', params },
      cells: { file: 'CustomerSale_DetailEdit.Sql', params },
      sizes: { file: 'Customer_SmDetailEdit.Sql', params },
      tables: { cells: 'sto_StockList', styles: 'sto_StockList_KH', sizes: 'com_SMInputList' },
      // Later spreads win, so the import may replace what the host brings under the same name.
      // Only shipments get pickOrder.
      more: (bill) => ({
        ...common.host(bill),
        ...(isReturn
          ? gridImport(bill, shipments)
          : { ...gridImport(bill, orders), pickOrder: () => otherOrder(bill) }),
      }),
    }),
    checks: [...declaration.checks, goodsOrMoney],
    extras: [addressOfCustomer(), common.auditChecks, loggedChanges],
  }
})
