import { queryPage } from '@/api/comm'
import { choices } from '@/utils/choices'
import { perBill } from '../perBill'
import type { Named } from './types'

/** The company's cash and bank accounts, the first so many. */
export const accountList = (size: number) => perBill(() => choices(() => readAccounts(size)))

async function readAccounts(size: number): Promise<Named[]> {
  const { rows } = await queryPage('Account.Sql', 'IPHONE_Comm', { index: 0, size }, { $rep_condi$: ' and 1=1' })
  return rows.map((row) => ({ key: String(row.Fkey), name: String(row.Fname), code: String(row.FCode ?? '') }))
}
