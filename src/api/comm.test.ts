/*
 * Tests what comm.ts does with lost connections, with the replies to a request for a number, and
 * with parameters that name another one. The mocked send() stands for the network, so its calls
 * count the attempts.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { send } from '@/platform/http'
import { makeCode, query, run } from './comm'

vi.mock('@/platform/http')
beforeEach(() => void vi.clearAllMocks())

// Only a query that just reads goes out twice. Deletion and preparation are known by their file
// names, the temporary table by its route.
test.each<[string, () => Promise<unknown>, number]>([
  ['a list', () => query('Color.sql', 'IPHONE_Comm'), 2],
  ['a deletion', () => query('OrganDelete.Sql', 'IPHONE_Comm'), 1],
  ['totals that are prepared', () => query('Material2SaleRatio_ExecTemp.Sql', 'IPHONE_Comm'), 1],
  ['a temporary table', () => run('CustomerDetailAccountExecTmp.sql', 'IPHONE_Comm'), 1],
  ['a number', () => makeCode('khfhd'), 1],
])('without an answer, %s is asked for so many times: %#', async (_, ask, times) => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  vi.mocked(send).mockRejectedValue(new Error('lost'))
  await expect(ask()).rejects.toThrow('请求失败')
  expect(send).toHaveBeenCalledTimes(times)
})

// "001" is refused for having no more than three characters, the middle two for holding the empty
// date 1899-12-30, with or without dashes.
test.each([
  ['XSD-260320-18990', true],
  ['XSD-18991230-0001', false],
  ['XSD-1899-12-30-0001', false],
  ['001', false],
])('the number %s is taken: %s', async (code, taken) => {
  vi.mocked(send).mockResolvedValue({ status: 200, data: { code } })
  expect(await makeCode('khfhd')).toEqual(taken ? { code } : { refusal: '该单据的编辑规则存在问题, 请检查' })
})

test.each<[object, string | undefined]>([
  [{ code: 2603200118 }, '2603200118'],
  [{ code: 403 }, undefined],
  [{ code: 40301, message: 'blocked' }, undefined],
])('the reply %j gives the number %s', async (data, code) => {
  vi.mocked(send).mockResolvedValue({ status: 200, data })
  // No answer is an error here, not a refusal, and becomes {} for the comparison.
  expect(await makeCode('khfhd').catch(() => ({}))).toEqual(code ? { code } : {})
})

test('what names a parameter goes out as a value or not at all', async () => {
  await expect(query('Report.sql', '', { $rep_SizeList$: 'FSIZE_$rep_condi$' })).rejects.toThrow('参数错误')
  expect(send).not.toHaveBeenCalled()
})
