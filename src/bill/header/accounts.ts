import { queryPage } from '@/api/comm'
import { choices } from '@/utils/choices'
import { perBill } from '../perBill'
import type { Named } from './types'
import { namedOf } from './values'

/** The first accounts of the company, cash and bank, as many as `size` says. */
export const accountList = (size: number) => perBill(({ signal }) => choices(() => readAccounts(size, signal)))

async function readAccounts(size: number, signal: AbortSignal): Promise<Named[]> {
  const all = { $rep_condi$: ' and 1=1' }
  const { rows } = await queryPage('Account.Sql', 'IPHONE_Comm', { index: 0, size }, all, { signal })
  return rows.map(namedOf)
}
