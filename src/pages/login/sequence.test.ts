/*
 * Runs the login against a simulated company and checks what is left behind: open screens,
 * session, stored data and messages. `company.fate` decides whether a request is answered, refused
 * or lost, and `company.habits` rewrites the rows sent. Tests that log in over open screens first
 * log in, then open a bill and the form on top.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { alert, toast } from '@/components/dialogs'
import { changePassword } from '@/pages/mine/personal'
import { secrets } from '@/platform/secrets'
import { storage } from '@/platform/storage'
import { firstRoute } from '@/screens/registry'
import { open, restart, screens } from '@/screens/stack'
import { useCommon } from '@/store/common'
import { globalData, sessionSignal } from '@/store/login'
import { companyForEach, type Company } from '../../../tests/company'
import { practice } from '../../../scripts/installation.mjs'
import { logIn } from './sequence'

vi.mock('@/platform/http')
// The dialogs still run as they are; the spies only record what was said.
vi.mock('@/components/dialogs', { spy: true })

let company: Company
companyForEach((opened) => (company = opened))

const [own, other] = practice.accountSets
const home = '/pages/tabbar/index'
const bill = '/pages-devovi/sale/add_invoice_list'
/**
 * Lists the open screens from the bottom up.
 */
const routes = () => screens.value.map(({ route }) => route)
const enter = (userCode: string, { accountSet = own!, password = '123456', remember = false } = {}) =>
  logIn({ accountSet, userCode, password, remember, consent: true })

// Leaves the form alone on the stack, so that the first login of each test doesn't count as one
// over open screens.
beforeEach(() => restart(firstRoute))

test.each([
  ['is kept when 记住密码 is ticked', true, '123456'],
  ['gives way to nothing otherwise', false, ''],
])('the password %s, also when no server answers', async (_, remember, kept) => {
  // The mock must return a promise, because `keepLogin` calls `catch` on the result.
  const set = vi.spyOn(secrets, 'set').mockResolvedValue()
  company.fate = () => 'lost'
  await enter('xiaoli', { remember })
  // With no screens underneath, the login is kept before the server is asked, hence also when
  // every request is lost.
  expect(set.mock.lastCall).toEqual(['userPaw', kept])
  expect(routes()).toEqual([firstRoute])
})

test.each([
  ['the same user comes back to his bill', 'xiaoli', own, [home, bill]],
  ['another one starts anew', 'system', own, [home]],
  ['the same name in another company does too', 'xiaoli', other, [home]],
])('where the session ran out over a bill, %s', async (_, user, accountSet, expected) => {
  await enter('xiaoli')
  // Taken before the second login, so that it is the first session's signal that is checked below.
  const session = sessionSignal()
  void open(bill)
  void open(firstRoute)
  await enter(user, { accountSet })
  expect(routes()).toEqual(expected)
  // Only the case that returns to the bill expects two screens; where just the home screen is
  // left, the old session must have ended.
  expect(session.aborted).toBe(expected.length === 1)
  expect(globalData.SysVer).toBe(accountSet)
})

test.each([
  ['0', false],
  ['1', true],
  ['True', true],
  [false, false],
])('a role whose FIsView is sent as %o sees costs: %s', async (sent, sees) => {
  // Only rows that have `FIsView` are changed, so the other answers stay as they were.
  company.habits.push({ gives: (rows) => rows.map((row) => ('FIsView' in row ? { ...row, FIsView: sent } : row)) })
  await enter('xiaoli')
  expect(globalData.userInfo.FIsView).toBe(sees)
})

test.each([
  ['a wrong password', { password: 'wrong' }],
  ['rights that do not come', {}],
])('%s over a bill leaves the former login as it was', async (_, form) => {
  await enter('xiaoli')
  // Text is compared, since the live objects would change along with what they are compared to.
  const state = () => JSON.stringify([globalData, localStorage, useCommon().$state])
  const before = state()
  void open(bill)
  void open(firstRoute)
  // What the bill asks meanwhile goes to its own company.
  const meanwhile = new Set()
  // Notes which account set is current at each request, and loses only the one for the role. The
  // new login must not become current before it has everything.
  company.fate = (_, body) => {
    meanwhile.add(globalData.SysVer)
    return JSON.stringify(body).includes('GetOneUserRole') ? 'lost' : 'answered'
  }
  await enter('xiaoli', { ...form, accountSet: other })
  expect(routes()).toEqual([home, bill, firstRoute])
  expect(state()).toBe(before)
  expect([...meanwhile]).toEqual([own])
})

// A refusal blames the parameters or the rights in an alert, whereas a lost request is thrown on
// by `unlessLost` and ends as the connection message.
test.each([
  ['GetSysParameterValue', 'refused', '参数异常，请更新系统参数设置'],
  ['SysModuleAuthorization', 'refused', '权限获取异常，请联系启澜软件'],
  ['GetSysParameterValue', 'lost', '服务器连接失败，请稍后重试'],
  ['SysModuleAuthorization', 'lost', '服务器连接失败，请稍后重试'],
] as const)('a login whose %s is %s ends with "%s"', async (file, fate, told) => {
  // Drops the calls of earlier tests, which would otherwise count as said here.
  vi.clearAllMocks()
  company.fate = (_, body) => (JSON.stringify(body).includes(file) ? fate : 'answered')
  await enter('xiaoli')
  // Alerts are listed after toasts, so an alert would be the last entry even if a toast came
  // later.
  const said = [...vi.mocked(toast).mock.calls, ...vi.mocked(alert).mock.calls].map(([text]) => text)
  expect(said.at(-1)).toBe(told)
  expect(routes()).toEqual([firstRoute])
})

test('a new password is that of who is logged in here, whoever has logged in beside him', async () => {
  await enter('xiaoli')
  // Acts as a second login that has overwritten the shared storage; `changePassword` must take the
  // user from `globalData` instead.
  storage.set('userCode', 'system')
  expect(await changePassword('654321')).toBe('done')
  await enter('xiaoli', { password: '654321' })
  expect(routes()).toEqual([home])
})
