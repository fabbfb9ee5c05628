/*
 * Calls three report functions with `fetch` stubbed and compares the address and the form fields.
 * The cases cover both spellings of the page fields, a fixed field, marked dates and prices, and
 * empty values.
 */
import { expect, it, vi } from 'vitest'
import { storage } from '@/platform/storage'
import { getCustomerTotalIncomeList, getsuppliersPriceList, gettotalStockReportList } from './legacy'

it.each([
  [
    () => getCustomerTotalIncomeList(2, 20, 'db', '', '王五'),
    'common/customerCheckBill',
    { pageNum: '2', pageSize: '20', dataSource: 'db', FOrganCode: '', FOrganName: '王五', FKind: '0_0' },
  ],
  [
    () => gettotalStockReportList(1, 10, 'db', 'A1', '2024-03-01', '2024-03-31'),
    'common/totalStockReport',
    {
      aPageNum: '1',
      aPageSize: '10',
      aDateSource: 'db',
      aCode: 'A1',
      aDateStart: '2_2024-03-01',
      aDateEnd: '2_2024-03-31',
    },
  ],
  [
    () => getsuppliersPriceList(1, 10, 'db', '', '', '5', '9'),
    'common/suppliersPrice',
    { pageNum: '1', pageSize: '10', dataSource: 'db', khFName: '', gysFName: '', FusePrice: '1_5', FPrice: '1_9' },
  ],
])('posts the fields of a report (%#)', async (call, route, fields) => {
  // Host and port must be stored before the call, because the address is put together from storage
  // at that moment.
  storage.set('FSaleHost', 'erp.example')
  storage.set('FSalePort', '90')
  const sent = vi.fn(() => Promise.resolve(new Response('{"success":true}')))
  vi.stubGlobal('fetch', sent)
  await call()
  const [url, { body }] = sent.mock.calls[0] as unknown as [string, { body: URLSearchParams }]
  // Given a string, `toMatch` looks for a part of the address, so the scheme isn't checked.
  expect(url).toMatch(`erp.example:90/HYSKP/${route}`)
  expect(Object.fromEntries(body)).toEqual(fields)
})
