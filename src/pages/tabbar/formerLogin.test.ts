/*
 * Checks that a reply which belongs to an ended session neither changes the data nor shows a
 * message, whether the server answers or refuses.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { alert, toast } from '@/components/dialogs'
import { useCommon } from '@/store/common'
import { endSession, globalData } from '@/store/login'
import { openCompany } from '../../../tests/company'
import { useFigures } from './figures'
import { synchronise } from './synchronise'

vi.mock('@/platform/http')
vi.mock('@/components/dialogs', () => ({ alert: vi.fn(), toast: vi.fn(), loading: () => vi.fn() }))

test.each([
  ['GetCrop.sql', 'answered', () => useFigures().load()],
  ['GetCrop.sql', 'refused', () => useFigures().load()],
  ['SysModuleAuthorization.Sql', 'answered', () => synchronise(async () => true)],
] as const)('%s, %s after the next login, says nothing and changes nothing', async (file, fate, ask) => {
  setActivePinia(createPinia())
  const company = await openCompany()
  // An empty list, because with "system" `synchronise` would not ask for the rights at all.
  useCommon().SET_SYSTEMPERMISSIONS([])
  Object.assign(globalData, { SysVer: { ...globalData.SysVer, FVerId: '2262' }, company: { FFullName: 'former' } })
  company.fate = (_, body) => {
    if (!JSON.stringify(body).includes(file)) return 'answered'
    // Ends the session while the request is with the server, so its reply arrives too late.
    endSession()
    return fate
  }
  await ask()
  // The former company is gone, and the late reply has put nothing in its place.
  expect([globalData.company, useCommon().systemPermissions]).toEqual([{}, []])
  expect([...vi.mocked(alert).mock.calls, ...vi.mocked(toast).mock.calls]).toEqual([])
  await company.close()
})
