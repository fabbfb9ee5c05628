/*
 * Declares what customer orders have in common: header, loading, record columns, settlement pane,
 * sharing and closing. The fields made here serve both the header and the columns, so what the
 * user enters in a field is what its column is written from. The customer in the header is a copy
 * that reads its name from FClientName, while the column and the price query refer to the
 * original. The goods part stands apart in orderedGoods.
 */
import type { Goods } from '../goods'
import type { BalanceQuery } from '../header/balance'
import { author, billNumber, changeType, codeOf, kindNumber, nameOf } from '../header/columns'
import { date, need, remark } from '../header/fields'
import { oddMoney } from '../header/oddMoney'
import { handler, salesman } from '../header/staff'
import { storeField } from '../header/stores'
import { money, quantity } from '../header/totals'
import type { DateField, TextField } from '../header/types'
import { sharedAs } from '../shareTexts'
import type { BillDeclaration } from '../types'
import { address, addressOfCustomer, contact, phone } from './address'
import { orderClosing } from './closing'
import { customer, customerOf } from './customer'
import { otherMoney, salesHeader } from './header'
import { settledMoney, settlement } from './settlement'

/**
 * The names read and written differ: the reply brings FStoreName and FStoreCode, but the record
 * takes FDepotName and FDepotCode. Only the key is FDepotKey in both.
 */
const store = storeField({
  from: { key: 'FDepotKey', name: 'FStoreName', code: 'FStoreCode' },
  standard: { type: 'store', stem: 'FDepot', withCode: true },
})
/**
 * Only the name of the tracer is saved, in Ftracer; the columns have no place for a key.
 */
const tracer = salesman({ name: 'FTracer' })
/**
 * The total in the header and the second pane come from this one call, so both show the same
 * settlement of a bill. Loading takes the amount from FYS2Money, while saving writes it to
 * FYSMoney as well.
 */
const settled = settlement('收款', 'FYS2Money')

/** This is only a note on the screen, because orders have no column for it. */
const shop: TextField = { as: 'text', id: 'shop', label: '门店', keys: 'decimal', more: true }

const delivery: DateField = {
  as: 'date',
  id: 'delivery',
  label: '交货日期',
  free: true,
  more: true,
  from: 'FDeliveryDate',
}

/** What customer orders share, with grids or with rows. */
export const ordering = ({ balance, keepsShop }: { balance?: BalanceQuery; keepsShop?: true }) =>
  ({
    ...salesHeader({
      customer: { ...customer, from: { key: 'FOrganKey', name: 'FClientName' } },
      store,
      money,
      balance,
      more: [
        phone,
        contact,
        { ...shop, kept: keepsShop },
        settled.total,
        tracer,
        otherMoney,
        handler,
        oddMoney,
        delivery,
        address,
      ],
    }),
    load: { file: 'CustomerOrder_MainEdit.Sql', statusKey: 'FKey' },
    table: 'sal_order',
    columns: {
      FCode: billNumber,
      FFormDate: date,
      FOrganKey: customer,
      FDepotKey: store,
      FDepotName: nameOf(store),
      FDepotCode: codeOf(store),
      FRemark: remark,
      FKind: kindNumber,
      FTotalNum: quantity,
      FTotalMoney: money,
      Ftracer: nameOf(tracer),
      FLinkMan: contact,
      FTel: phone,
      FDeliveryAddr: address,
      FOddMoney: oddMoney,
      FOtherMoney: { ...otherMoney, asNumber: true },
      FText04: '',
      FDeliveryDate: delivery,
      ...author(),
      FYSMoney: settledMoney,
      FYS2Money: settledMoney,
      __type: changeType,
      FHandlerKey: { onceChosen: handler },
    },
    secondPane: settled.pane,
    share: sharedAs('order', (bill) => customerOf(bill).name),
    extras: [addressOfCustomer(), orderClosing],
  }) satisfies Partial<BillDeclaration>

/**
 * Prices are asked for the chosen customer, so goods need one first.
 */
export const orderedGoods = {
  price: { file: 'GetOrderMaterialWithPrice.Sql', for: customer },
  needs: [need(customer, '请先选择客户')],
} satisfies Partial<Goods>
