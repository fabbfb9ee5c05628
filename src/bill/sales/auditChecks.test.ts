import { expect, test, vi } from 'vitest'
import { query } from '@/api/comm'
import { alert } from '@/components/dialogs'
import type { Bill } from '../types'
import { withinOrders } from './auditChecks'

vi.mock('@/api/comm')
vi.mock('@/components/dialogs', () => ({ alert: vi.fn(), whileLoading: (_: string, work: () => unknown) => work() }))

test('the warning about shipping too much names the colour and size where there are any', async () => {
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
