/*
 * Builds the header parts that bills paying money out have in common. paying() makes a new partner
 * field on each call and returns it beside a declaration whose first check refers to that very
 * field, so the two belong together. The account field and the tracer are made once for the module
 * and shared by whatever bills use them.
 */
import { balance } from '../header/balance'
import { date, need, party, state } from '../header/fields'
import { salesman } from '../header/staff'
import type { PartyField } from '../header/types'
import { plain } from '../plain'
import type { BillDeclaration } from '../types'
import { account, code, money, moneyPage, needAccount, salesmanColumns } from './header'
import { itemLines, paidChecks } from './lines'

const fromAccount = account('付款账户', { presetsFirst: true, printedAs: 'payAccount' })

/** What payments, other payables and expenses share: any partner with his balance, and the account. */
export function paying(from: PartyField['from']) {
  const partner = party({
    id: 'partner',
    label: '往来单位',
    wide: true,
    hint: '请选择',
    picker: { route: '/pages-devovi/select/selectBtype', event: 'btypeData' },
    from,
    printedAs: 'FClientName',
  })

  // With satisfies the shape is checked, yet the type keeps exactly the keys that are set here.
  const declaration = {
    page: moneyPage,
    totals: [money],
    table: 'fin_Finance',
    checks: [need(partner, '请选择往来单位'), needAccount(fromAccount, '请选择付款账户')],
  } satisfies Partial<BillDeclaration>

  const fields = [partner, state, code, date, fromAccount]
  // Of the balance only the closing figure is handed on.
  return { declaration, partner, account: fromAccount, fields, closing: balance(partner).closing }
}

const tracer = salesman({ key: 'FTRManKey' }, { presetsFirst: true })

/** What payments and other payables share beyond that. */
export const payment = {
  page: { ...moneyPage, badge: false },
  fields: [tracer, { ...money, more: true }] as const,
  staffColumns: salesmanColumns(tracer),
  lines: plain({ ...itemLines({ nature: '付款性质', note: '备注' }), ...paidChecks('请添加付款项') }),
}
