/*
 * Tests how calls to the data server get over an expired API code. A mocked send() plays the
 * server: it refuses the code "old", gives out "new" at the handshake and notes each address in
 * the order of arrival. Three calls run at once through different routes, and the tests compare
 * their ends and the noted addresses.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { alert } from '@/components/dialogs'
import { send } from '@/platform/http'
import { globalData } from '@/store/login'
import { makeCode, query, upCommData } from './comm'

vi.mock('@/platform/http')
vi.mock('@/components/dialogs', () => ({ alert: vi.fn(() => Promise.resolve()) }))

const set = {
  ...globalData.SysVer,
  FSaleHost: 'erp',
  FSalePort: '443',
  FSaleDBInstName: 'main',
  FAuthenTication: 'token',
}
const other = { ...set, FSaleHost: 'other' }
const sent: string[] = []
/** What follows a handshake. */
let shaken = () => {}

/** A server that was restarted: it knows the code of its next handshake alone. */
beforeEach(() => {
  vi.clearAllMocks()
  sent.length = 0
  shaken = () => {}
  Object.assign(globalData, { SysVer: set, authenCode: 'old' })
  // Set before each test, as one of them replaces it.
  vi.mocked(send).mockImplementation(async ({ url }) => {
    sent.push(url.replace('https://', ''))
    // The delay lets all three calls leave with the old code before the first refusal arrives.
    await new Promise((done) => setTimeout(done, 5))
    if (url.endsWith('/shake')) shaken()
    const data = url.endsWith('/shake')
      ? { apicode: 'new' }
      : url.endsWith('=new')
        ? { __result: 0, main: { rows: [] }, code: 'XS-0001' }
        : { __result: 1, __msg: '(1)[403]接口代码无效' }
    return { status: 200, data }
  })
})

/**
 * allSettled() keeps the ends in the order of the calls, whether they succeed or fail.
 */
const work = () =>
  Promise.allSettled([query('Color.sql', ''), upCommData({ list: [] }), makeCode('khfhd')]).then((ends) =>
    ends.map(({ status }) => status),
  )
const calls = ['db_query', 'db_update', 'vtAPI/makecode']
const asked = (code: string) => calls.map((route) => `erp:443/api/${route}?apicode=${code}`)
const handshake = 'erp:443/api/dssAuthentication/shake'

test('one handshake serves all calls that a restarted server has refused, and each goes once more', async () => {
  expect(await work()).toEqual(Array(3).fill('fulfilled'))
  expect(sent).toEqual([...asked('old'), handshake, ...asked('new')])
  expect(alert).not.toHaveBeenCalled()
})

test('a server that goes on refusing is told of', async () => {
  // Replaces the mock for the calls after this handshake, which itself still answers with "new".
  shaken = () => vi.mocked(send).mockResolvedValue({ status: 200, data: { __result: 1, __msg: '(1)[403]' } })
  expect(await work()).toEqual(Array(3).fill('rejected'))
  expect(sent).toEqual([...asked('old'), handshake])
  // Three refused calls, one handshake and three repeats make 7. The repeats are missing in
  // `sent`, since the replaced mock notes nothing.
  expect(send).toHaveBeenCalledTimes(7)
  await vi.waitFor(() =>
    expect(alert).toHaveBeenCalledWith('系统部分访问被拒绝，请联系启澜软件', { title: '请求失败' }),
  )
})

test('an account set without a token shakes no hands', async () => {
  globalData.SysVer = { ...set, FAuthenTication: '' }
  expect(await work()).toEqual(Array(3).fill('rejected'))
  expect(sent).toEqual(asked('old'))
})

test('nothing goes to the company that was chosen meanwhile', async () => {
  shaken = () => Object.assign(globalData, { SysVer: other, authenCode: 'other' })
  expect(await work()).toEqual(Array(3).fill('rejected'))
  expect(sent).toEqual([...asked('old'), handshake])
  // The late code of the first company must not overwrite that of the second.
  expect(globalData.authenCode).toBe('other')
})
