/*
 * Checks the three results of `watchForDeletion`: false for a record that is still there, true for
 * a deleted one, undefined for one that the list could not find beforehand.
 */
import { expect, test, vi } from 'vitest'
import { getUUID } from '@/api/comm'
import { accounts } from '@/pages-devovi/base/records/lists'
import { quoted } from '@/utils/sql'
import { sqlInGbk } from '../../practice-server/habits'
import { companyForEach, type Company } from '../../tests/company'
import { watchForDeletion } from './deletion'

vi.mock('@/platform/http', () => ({ send: vi.fn() }))

let company: Company
companyForEach((opened) => (company = opened))

test.each([
  ['ZH9', 'kept', false],
  ['ZH9', 'deleted', true],
  // The list is asked for "ZH?9", and never finds it.
  ['ZH•9', 'kept', undefined],
])('after a deletion without an answer, %s that was %s is gone: %s', async (code, fate, gone) => {
  // This habit is what turns the "•" of the third row into "?".
  company.habits.push(sqlInGbk)
  const row = { FKey: getUUID(), FCode: code }
  const columns = { FKey: row.FKey, FCode: code, FKind: 31, FIsDeleted: 0 }
  // An insert wraps each column's value as `newValue`.
  const holders = Object.entries(columns).map(([column, newValue]) => [column, { newValue }])
  const list = [{ ...Object.fromEntries(holders), __type: 'insert' }]
  await company.update({ __updateTable: 'bas_Organ', __keyFields: 'FKey', list })

  const isGone = watchForDeletion(accounts, row)
  // The lookup from before the deletion must have gone out first; otherwise the deleted record
  // would seem never to have been listed.
  await vi.waitFor(() => expect(company.sent).toHaveLength(1))
  if (fate === 'deleted') await company.run('AccBankDelete.Sql', { $rep_key$: quoted(row.FKey), $rep_Kind$: '31' })
  expect(await isGone()).toBe(gone)
})
