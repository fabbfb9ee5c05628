/*
 * Passes different thrown values to `tellFailure` and compares the toasts and the logged errors.
 */
import { expect, test, vi } from 'vitest'
import { toast } from '@/components/dialogs'
import { Failure, abandoned, noAnswer, tellFailure } from './failure'

vi.mock('@/components/dialogs')

test.each([
  ['what the user has not read, in the caller’s words', noAnswer(), '读取失败', 0],
  ['nothing that he has read', new Failure('满了', { isTold: true }), undefined, 0],
  ['nothing that he no longer waits for', abandoned(), undefined, 0],
  ['a slip in the code, as the app’s own', new TypeError('x is undefined'), '操作未完成，请重试', 1],
  ['one that threw nothing', undefined, '操作未完成，请重试', 1],
])('tells %s', (_, thrown, told, logged) => {
  // The mocked `toast` is shared by all rows, so calls from the row before would be counted too.
  vi.mocked(toast).mockClear()
  const log = vi.spyOn(console, 'error').mockReset().mockReturnValue()
  tellFailure(thrown, '读取失败')
  // For the TypeError `Failure.of` returns a new object, so the caller's '读取失败' gives way to the
  // app's own text.
  expect(vi.mocked(toast).mock.calls).toEqual(told ? [[told]] : [])
  expect(log).toHaveBeenCalledTimes(logged)
})
