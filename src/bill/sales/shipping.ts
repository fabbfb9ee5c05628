/*
 * Builds what a customer shipment and a customer return declare alike: the header, the column
 * groups, the goods settings, the line host and the checks before an audit. The flag isReturn
 * settles each difference between the two, from the store's column to the price query. A field is
 * made once and then used both in the header that shows it and in the columns that send it, so the
 * two refer to the same object.
 */
import { systemParam } from '@/store/common'
import type { Goods } from '../goods'
import type { LineHost } from '../goods/types'
import type { BalanceQuery } from '../header/balance'
import { author, billNumber, changeType, kindNumber, nameOf } from '../header/columns'
import { date, need, remark } from '../header/fields'
import { oddMoney } from '../header/oddMoney'
import { handler, salesman } from '../header/staff'
import { storeField } from '../header/stores'
import { money as linesMoney, quantity } from '../header/totals'
import type { TextField, Total } from '../header/types'
import { sharedAs } from '../shareTexts'
import type { Bill, BillDeclaration, Extra } from '../types'
import { address, contact, phone } from './address'
import { withinOrders, withinPrices } from './auditChecks'
import { customer, customerOf } from './customer'
import { otherMoney, salesHeader } from './header'
import { saleTypes } from './saleTypes'
import { settledMoney, settlement } from './settlement'

const fax: TextField = { as: 'text', id: 'fax', label: '传真', more: true, from: 'FFax' }
const tracer = salesman({ name: 'ftrman' })
const money: Total = { ...linesMoney, plus: [otherMoney, oddMoney] }

/** What shipments and customer returns share, with grids or with rows; a return turns the goods and the money round. */
export function shipping(isReturn: boolean, balance?: BalanceQuery) {
  // In a shipment the store stands in FOrgan1 and the customer in FOrgan2; a return swaps them.
  // The stem also names the store's column on every line.
  const stem = isReturn ? 'FOrgan2' : 'FOrgan1'
  // The hook hears of other fields too, such as the customer, so it compares ids before it tells
  // the lines that their stock has changed.
  const store = storeField({
    from: { key: `${stem}Key`, name: 'FCKName' },
    standard: { type: 'store', stem },
    extra: { chosen: ({ lines }, { id }) => void (id === store.id && lines.stockChanged?.()) },
  })
  // The same name is the key of columns.settled below, so the amount shown and the column written
  // can't drift apart.
  const settledColumn = isReturn ? 'FPayMoney' : 'FRecvMoney'
  const settled = settlement(isReturn ? '退款' : '收款', settledColumn)

  const declaration = {
    ...salesHeader({
      customer,
      store,
      money,
      balance,
      more: [fax, settled.total, phone, settled.account, contact, otherMoney, tracer, oddMoney, handler, address],
    }),
    load: { file: 'CustomerSale_MainEdit.Sql', statusKey: 'FKey' },
    table: 'sto_Stock',
    secondPane: settled.pane,
    share: sharedAs(isReturn ? 'return' : 'shipment', (bill) => customerOf(bill).name),
  } satisfies Partial<BillDeclaration>

  /** Bills with grids and bills with rows send these groups in orders of their own. */
  const columns = {
    first: { FCode: billNumber, FFormDate: date, FOrganKey: customer },
    way: isReturn ? { FOrgan1Key: customer, FOrgan2Key: store } : { FOrgan1Key: store, FOrgan2Key: customer },
    details: {
      FRemark: remark,
      FKind: kindNumber,
      FTotalNum: quantity,
      FTotalMoney: money,
      FLinkMan: contact,
      FTel: phone,
      FFax: fax,
      Ftrman: nameOf(tracer),
      FDeliveryAddr: address,
      FOtherMoney: otherMoney,
      FOddMoney: oddMoney,
      ...author(),
      __type: changeType,
      FHandlerKey: { onceChosen: handler },
      FRecvAccKey: { onceChosen: settled.account },
    },
    settled: { [settledColumn]: settledMoney },
  }

  const goods = {
    onEveryLine: { [`${stem}Key`]: store },
    price: isReturn
      ? { file: 'GetSaleRetMaterialWithPrice.Sql', for: customer }
      : { file: 'GetSaleMaterialWithPrice.Sql', for: customer, ofOrder: true },
    stockIn: store,
    needs: [need(customer, '请先选择客户'), need(store, '请先选择仓库')],
  } satisfies Partial<Goods>

  /** Where shipments must follow orders, their goods come from orders alone. */
  const host = (bill: Bill): Partial<LineHost> => ({
    ...(!isReturn && saleTypes(bill)),
    mayPick: isReturn || systemParam(82006, 1) === 0,
  })

  const auditChecks: Extra = {
    async mayAudit(bill) {
      // A return ends here in either case: with 82011 other than 1 it passes without a look at its
      // prices.
      if (isReturn) return systemParam(82011, 0) !== 1 || withinPrices(bill, 'lowest')
      // Orders come before prices: a shipment that goes beyond its orders is refused here, and
      // withinPrices is not called.
      if (systemParam(82007, 1) === 0 && !(await withinOrders(bill))) return false
      return systemParam(82008, 0) !== 1 || withinPrices(bill, 'highest')
    },
  }

  return { declaration, columns, goods, host, auditChecks }
}
