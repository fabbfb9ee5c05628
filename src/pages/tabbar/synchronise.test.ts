/*
 * Checks which message a synchronisation ends with when the reply to one of its requests is lost.
 */
import { expect, test, vi } from 'vitest'
import { toast } from '@/components/dialogs'
import { globalData } from '@/store/login'
import { companyForEach, type Company } from '../../../tests/company'
import { useFigures } from './figures'
import { synchronise } from './synchronise'

vi.mock('@/platform/http')
vi.mock('@/components/dialogs', { spy: true })

let company: Company
companyForEach((opened) => (company = opened))

// Lost figures make `load` resolve to false, which gives the milder message; a lost table update
// rejects. No request contains "nothing", so in the first row all succeed.
test.each([
  ['nothing', '同步成功!'],
  ['GetCrop.sql', '部分数据未能更新，请稍后重试'],
  ['UpdateTableStructureEx.Sql', '无法确认同步是否完成，请稍后重试'],
])('a sync that loses %s says %s', async (file, told) => {
  company.fate = (_, body) => (JSON.stringify(body).includes(file) ? 'lost' : 'answered')
  globalData.SysVer.FVerId = '2262'
  await synchronise(useFigures().load)
  expect(vi.mocked(toast).mock.lastCall![0]).toBe(told)
})
