import { plainKey } from '@/saving/records'
import type { PartyField, TextField, TextsAndParties } from './header/types'
import { wholeParty } from './header/values'
import type { Bill } from './types'

/** The keys of the customer who was chosen before and of the one who is chosen now. */
export interface CustomerChange {
  left: string
  chosen: string
}

/**
 * Keeps what a line or a header held for the customer who is left, and gives what it held for the one who is chosen.
 * So a wrong customer leaves no trace once the right one is back.
 */
export function perCustomer<Held>() {
  const kept = new WeakMap<object, Map<string, Held>>()
  return (owner: object, { left, chosen }: CustomerChange, held: Held): Held | undefined => {
    const byCustomer = kept.get(owner) ?? new Map<string, Held>()
    kept.set(owner, byCustomer.set(plainKey(left), held))
    return byCustomer.get(plainKey(chosen))
  }
}

// Each new, copied or loaded bill has other parties, and so knows nothing of the customers of the one before.
const headerFor = perCustomer<TextsAndParties>()

/** Fields of the header that go with the customer. They are empty for one who wasn't chosen before. */
export function changeFields(
  { data: { texts, parties } }: Bill,
  change: CustomerChange,
  fields: readonly Pick<PartyField | TextField, 'as' | 'id'>[],
): void {
  const held = headerFor(parties, change, { texts: { ...texts }, parties: { ...parties } })
  for (const { as, id } of fields) {
    // What a reply didn't bring is emptied, or the server would keep the other customer's.
    const { [id]: text = '' } = held?.texts ?? {}
    if (as === 'party') parties[id] = wholeParty(held?.parties[id] ?? {})
    else texts[id] = text
  }
}
