/*
 * Checks that leftover temporary tables are dropped quietly: the requests go out, the stored names
 * disappear and no alert comes up, even though the server refuses.
 */
import { expect, test, vi } from 'vitest'
import { alert } from '@/components/dialogs'
import { storage } from '@/platform/storage'
import { companyForEach, type Company } from '../../../tests/company'
import { dropTempTables } from './dropTempTables'

vi.mock('@/platform/http')
vi.mock('@/components/dialogs', { spy: true })

let company: Company
companyForEach((opened) => (company = opened))

test('tables that a restarted server no longer has are forgotten without a word', async () => {
  company.fate = () => 'refused'
  const keys = ['Khmxdz', 'GYSmxdz', 'Material2StoreSp']
  for (const key of keys) storage.set(key, `##${key}_1`)
  dropTempTables()
  // `dropTempTables` returns nothing to await, so the background requests get 20 ms to end.
  await new Promise((done) => setTimeout(done, 20))
  // The pattern also fixes the order of the requests.
  expect(JSON.stringify(company.sent)).toMatch(/##Khmxdz_1.*##GYSmxdz_1.*##Material2StoreSp_1/)
  expect(keys.map((key) => storage.get(key))).toEqual([undefined, undefined, undefined])
  expect(alert).not.toHaveBeenCalled()
})
