/*
 * Supplies the total and account fields of the money settled with a sales bill, worded for a
 * receipt or a refund. They share the accounts that extras creates, so extras has to run before an
 * account is chosen or accounts is called; until then the amounts are 0.
 */
import { chooseOne } from '@/components/sheets'
import { typable } from '../bill'
import { settlement, type Accounts } from './settlement'
import type { Bill, Extras, Field } from '../types'

/** The money that comes or goes back with a sales bill. */
export function settledMoney(isReturn = false) {
  const word = isReturn ? '退款' : '收款'
  let accounts: Accounts | undefined

  const total: Field = {
    id: 'received',
    label: `${word}金额`,
    as: 'shown',
    more: true,
    show: () => accounts?.total.value ?? 0,
  }

  /** The account of the whole bill: the first one until another is chosen. A stored one stays, listed or not. */
  const account: Field = {
    id: 'account',
    label: `${word}账户`,
    as: 'party',
    more: true,
    free: true,
    optional: true,
    column: 'FRecvAccKey',
    from: 'FRecvAccKey',
    names: { name: 'FRecvAccName' },
    async choose() {
      await accounts!.accounts.ready()
      const list = accounts!.accounts.items.value
      const at = await chooseOne(
        list.map(({ name }) => name),
        { title: `${word}账户` },
      )
      // Closing the sheet without a choice gives index -1, and so undefined.
      return list[at ?? -1]
    },
  }

  // A held key takes its entry from the list, or stays as it is when not listed. Without a key,
  // the first account is filled in, but only while the bill is typable.
  const named = (bill: Bill) => {
    const held = bill.data.parties.account
    if (!held) return
    const list = accounts!.accounts.items.value
    const known = held.key ? list.find(({ key }) => key === held.key) : list[0]
    if (known && (held.key || typable(bill))) bill.data.parties.account = { ...known }
  }

  const extras = (bill: Bill): Pick<Extras, 'settlement' | 'begun' | 'loaded'> => {
    accounts = settlement(`财务(${word})`, () => bill.data.mode === 'saved' || bill.data.locked)
    // The list may arrive after the bill, so naming waits for it.
    const whenListed = () => void accounts!.accounts.ready().then(() => named(bill))
    return { settlement: accounts.shell, begun: whenListed, loaded: whenListed }
  }

  return { total, account, extras, amount: () => accounts?.total.value ?? 0, accounts: () => accounts! }
}
