import type { BillPage } from '../types'
import { clothPage, clothTotals } from './header'

export const orderPage: BillPage = { ...clothPage, params: [13602], rewritesStateKey: true }

/** These decimals hold whatever the company's parameters say. */
const cents = { decimals: () => 2 }

export const orderTotals = (pieces?: string) => clothTotals({ quantity: cents, pieces, money: cents })
