/*
 * Checks the texts with which the two audit checks stop or question the user. Server replies and
 * dialogs are mocked, so each test sets the rows that `query` returns, runs a check and reads what
 * `alert` or `ask` was given.
 */
import { expect, test, vi } from 'vitest'
import { query } from '@/api/comm'
import { alert, ask } from '@/components/dialogs'
import type { Bill } from '../types'
import { withinOrders, withinPrices } from './auditChecks'

vi.mock('@/api/comm')
// `whileLoading` just runs the work, so its answer reaches the check unchanged.
vi.mock('@/components/dialogs', () => ({
  alert: vi.fn(),
  ask: vi.fn(),
  whileLoading: (_: string, work: () => unknown) => work(),
}))
vi.mock('../goods', () => ({ goodsOf: () => ({ styles: [{ style: { name: '卫衣', code: 'A1' }, price: 50 }] }) }))

test('the warning about shipping too much names the colour and size where there are any', async () => {
  // Plain subtraction of 2.1 from 2.4 gives 0.2999999999999998; the expected 0.3 needs the exact
  // sum.
  const style = { FMaterialName: '卫衣', FMaterialCode: 'A1', FOrderNum: 2.1, FSendNum: 2.4 }
  vi.mocked(query).mockResolvedValue([
    { ...style, FColorName: null, FSizeName: null },
    { ...style, FColorName: '红色', FSizeName: 'M' },
  ])
  expect(await withinOrders({ data: { formKey: '{F}' } } as Bill)).toBe(false)
  expect(vi.mocked(alert).mock.calls[0]![0].split(`${'-'.repeat(26)}\n`)).toEqual([
    '卫衣(A1), 订: 2.1, 发: 2.4, 超出数: 0.3\n',
    '卫衣(A1), 红色, M, 订: 2.1, 发: 2.4, 超出数: 0.3\n',
  ])
})

// A null sets no limit, and a price equal to the limit passes. A stored 0 does count as a limit:
// 50 is above it, so the user is asked.
test.each<[Parameters<typeof withinPrices>[1], overall: unknown, own: unknown, told?: string]>([
  ['lowest', null, null],
  ['lowest', 50, null],
  ['lowest', '45.5000', null, '该款最低价格: 45.5, 该款在该客户中最低价格: 无'],
  ['lowest', 0, 60, '该款最低价格: 0, 该款在该客户中最低价格: 60'],
  ['highest', 60, null, '该款最高价格: 60, 该款在该客户中最高价格: 无'],
])('a price of 50 where the %s so far are %s and the customer’s %s', async (limit, overall, own, told) => {
  // Calls would otherwise add up from one row of the table to the next.
  vi.mocked(ask).mockClear()
  const word = limit === 'highest' ? 'Max' : 'Min'
  vi.mocked(query).mockResolvedValue([{ [`F${word}PriceByMaterial`]: overall, [`F${word}PriceByOrgan`]: own }])
  await withinPrices({ data: { formKey: '{F}', parties: { customer: { key: '{C}' } } } } as unknown as Bill, limit)
  expect(vi.mocked(ask).mock.calls.map(([{ text }]) => text)).toEqual(told ? [expect.stringContaining(told)] : [])
})
