/*
 * Declares one entry screen for two kinds of bill, cloth by the piece shipped to a customer and
 * cloth he returns. The kind decides on which side customer and store stand, and from that follow
 * the fields, the columns and the share text. Customer and lines depend on each other: `soldLines`
 * needs the customer for its prices, and a change of customer calls the `reprice` it returns.
 */
import { selling } from '@/bill/cloth/formulas'
import { address, billRemark, code, maker, phone } from '@/bill/cloth/header'
import { clothStore, otherMoney, pieceBill, settled } from '@/bill/cloth/pieceBill'
import { entryScreen } from '@/bill/entryScreen'
import { balance } from '@/bill/header/balance'
import { billNumber, kindNumber, nameOf } from '@/bill/header/columns'
import { date, need, state } from '@/bill/header/fields'
import { salesman, staffName } from '@/bill/header/staff'
import type { PartyField, TextField } from '@/bill/header/types'
import { partyOf } from '@/bill/header/values'
import { billKinds } from '@/bill/kinds'
import { pricedCustomer } from '@/bill/sales/pricedCustomer'
import { sharedAs } from '@/bill/shareTexts'
import { soldLines } from './lines'

/**
 * The fields made out here don't depend on the kind, so both kinds use the same objects.
 */
const { page, totals } = pieceBill(selling)
const soldBy = salesman({ name: 'FTRMan' })
const { paid, account, check } = settled('收款', { key: 'FRecvAccKey', name: 'FRecvAccName' })
const contact: TextField = { as: 'text', id: 'contact', label: '联系人', more: true, trimmed: true, from: 'FLinkMan' }
const copier = staffName({ id: 'copier', label: '抄单员', from: 'FCopyBillMen' })
const porter = staffName({ id: 'porter', label: '搬运工', from: 'FPorterMen' })

/** Cloth by the piece that goes to a customer, or comes back from him. */
export default entryScreen([billKinds.shipment3, billKinds.customerReturn3], (kind) => {
  // Compares identity, not content, so the kind must be the very object from `billKinds`.
  const ships = kind === billKinds.shipment3
  const store = clothStore(ships ? 'FOrgan1' : 'FOrgan2')
  const customer: PartyField = {
    ...pricedCustomer({
      from: { key: ships ? 'FOrgan2Key' : 'FOrgan1Key', name: 'FClientName' },
      // Refers to the constant being defined, so it must not run until `customer` has its value.
      asks: (bill) => partyOf(bill, customer).name !== '',
      // `reprice` is assigned further down, so this too must wait until the screen is built.
      // Without `reloads` the prices stay as they are.
      changed: (bill, reloads) => void (reloads && reprice(bill)),
    }),
    hint: '请选择',
    kept: true,
  }
  // A shipment saves the store in FOrgan1Key and the customer in FOrgan2Key, a return the other
  // way round. The keys given to the store and the customer above follow the same rule, so change
  // them together. FOrganKey is the customer in both cases.
  const way = ships ? { from: store, to: customer } : { from: customer, to: store }
  const { lines, reprice } = soldLines(customer, way)
  const delivery = address(customer, { FLinkMan: contact, FTel: phone })
  // Copier and porter belong to shipments only; the columns below repeat the condition.
  const more = [contact, phone, ...(ships ? [copier, porter] : []), delivery, account, soldBy, paid, otherMoney]

  return {
    page,
    header: [customer, state, store, code, ...totals.fields, date, balance(customer).closing, ...more, billRemark],
    totals: totals.all,
    load: { file: 'CustomerSale3_MainEdit.Sql', statusKey: 'FApproverKey' },
    table: 'sto_Stock',
    columns: {
      FCode: billNumber,
      FFormDate: date,
      FRemark: billRemark,
      FKind: kindNumber,
      FDeliveryAddr: nameOf(delivery),
      FTotalNum: totals.quantity,
      FTotalMoney: totals.money,
      FLinkMan: contact,
      FTel: phone,
      FTotalNum02: totals.pieces,
      Ftrman: nameOf(soldBy),
      FOtherMoney: otherMoney,
      FRecvMoney: paid,
      ...maker,
      FRecvAccKey: { onceChosen: account },
      ...(ships && { FCopyBillMen: copier, FPorterMen: porter }),
      FOrganKey: customer,
      FOrgan1Key: way.from,
      FOrgan2Key: way.to,
    },
    lines,
    checks: [need(customer, '请选择客户'), need(store, '请选择仓库'), check],
    share: sharedAs(ships ? 'shipment' : 'return', (bill) => partyOf(bill, customer).name),
  }
})
