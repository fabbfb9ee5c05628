import { balance } from '../header/balance'
import { date, need, party, state } from '../header/fields'
import { handler, salesman } from '../header/staff'
import type { PartyField, Total } from '../header/types'
import { partyOf } from '../header/values'
import { listPage } from '../patterns'
import { sharedAs } from '../shareTexts'
import type { BillDeclaration } from '../types'
import { account, code, money, needAccount, salesmanColumns } from './header'

const intoAccount = account('收款账户')
const tracer = salesman({ key: 'FTRManKey' })
/** 新建 keeps the handler, even if the bill before had none. */
const keptHandler: PartyField = {
  ...handler,
  extra: { begun: (bill, how) => how === 'opened' && handler.extra?.begun?.(bill, how) },
}
const total: Total = { ...money, more: true }

/** What receipts and other receivables share: a customer with his balance, and the account. */
export function receiving(from: PartyField['from']) {
  const customer = party({
    picker: { route: '/pages-devovi/select/selectCustomer' },
    id: 'customer',
    label: '客户',
    wide: true,
    from,
    printedAs: 'FClientName',
  })
  const { before, thisBill, after } = balance(customer)

  const declaration = {
    page: listPage,
    totals: [money],
    table: 'fin_Finance',
    checks: [need(customer, '请选择客户'), needAccount(intoAccount, '请选择收款账户')],
    share: sharedAs('receipt', (bill) => partyOf(bill, customer).name),
  } satisfies Partial<BillDeclaration>

  return {
    declaration,
    customer,
    account: intoAccount,
    /** All fields but the last ones of the second pane. */
    fields: [customer, state, code, date, intoAccount, before, thisBill, after, tracer, total, keptHandler],
    staffColumns: { FHandlerKey: { onceChosen: handler }, ...salesmanColumns(tracer) },
  }
}
