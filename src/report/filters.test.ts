/*
 * Chooses filters whose lists are loaded, and checks for each fate of the request which screen is
 * on top, whether it got rows and what the user is told.
 */
import { expect, test, vi } from 'vitest'
import { alert, toast } from '@/components/dialogs'
import { periodFilters } from '@/pages-bill/currentPeriod/periods'
import { smallKinds } from '@/pages/other/virtual'
import { restart, top } from '@/screens/stack'
import { answerDialogs, companyForEach, type Company, type Fate } from '../../tests/company'
import { useFilters } from './useFilters'

vi.mock('@/platform/http', () => ({ send: vi.fn() }))
vi.mock('@/components/dialogs', { spy: true })
answerDialogs(false)

let company: Company
companyForEach((opened) => (company = opened))

const report = '/pages/other/virtual_inventory'
const picker = '/pages-devovi/base/select'

// A refusal still opens the picker, only without rows. A lost reply leaves the user on the report,
// with a toast that begins with the filter's label.
test.each<[Fate, string, hasRows: boolean, string[]]>([
  ['answered', picker, true, []],
  ['refused', picker, false, []],
  ['lost', report, false, ['加载失败，请重试']],
])('a filter whose list is %s opens %s, with rows: %s', async (fate, route, hasRows, told) => {
  company.fate = () => fate
  for (const filter of [smallKinds, ...periodFilters]) {
    vi.mocked(toast).mockClear()
    restart(report)
    void useFilters([filter]).choose(filter)
    // `choose` isn't awaited above, so the outcome is polled until route and toasts both fit.
    await vi.waitFor(() =>
      expect([top()!.route, vi.mocked(toast).mock.calls]).toEqual([route, told.map((text) => [filter.label + text])]),
    )
    expect(Boolean((top()!.params.list as unknown[] | undefined)?.length)).toBe(hasRows)
  }
  expect(alert).not.toHaveBeenCalled()
})
