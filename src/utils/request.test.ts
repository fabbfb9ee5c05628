/*
 * Calls post() with send() and the alert mocked, so that each test sets the raw status and data,
 * then looks at the body or failure that comes back and at what the user was told. The session
 * hook and the time of the last visibility change belong to the module under test, so what one
 * test sets there is still set in the next.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import * as dialogs from '@/components/dialogs'
import { send } from '@/platform/http'
import { onSessionEnd, post, type Options } from './request'

vi.mock('@/platform/http', () => ({ send: vi.fn() }))
// The alert has to return a promise, because post() chains the end of the session to it.
vi.mock('@/components/dialogs', () => ({ alert: vi.fn(() => Promise.resolve()) }))

const answer = (status: number, data: unknown) => vi.mocked(send).mockResolvedValue({ status, data })
/**
 * Turns a rejection into a value, so that bodies and failures can go through the same
 * toMatchObject().
 */
const outcome = (options?: Options) =>
  post('https://host/api/db_query', {}, options).catch((failure: unknown) => failure)

beforeEach(() => vi.clearAllMocks())

const refused = { isTold: true, unanswered: undefined }
const broken = { isTold: true, unanswered: 'lost' }
const lost = { isTold: false, unanswered: 'lost', message: '请求失败' }
const late = { isTold: false, unanswered: 'late', message: '请求超时' }
const other = { isTold: false, unanswered: undefined }

// The user's text starts behind the first ")" and ends at the next, so "(1)库存不足)x" gives 库存不足. If
// that cut leaves a bracket open, as in "库存(一楼", all that stands behind the code is kept; if
// nothing is left, the whole message is. With status 200, data that is no object counts as no
// answer, which is why half a JSON is "lost".
test.each([
  ['a success', 200, { __result: 0 }, { __result: 0 }, undefined],
  ['a success in words', 200, { __result: '0' }, { __result: '0' }, undefined],
  ['a service without results', 200, { code: 'XS-1' }, { code: 'XS-1' }, undefined],
  ['a refusal', 200, { __result: 1, __msg: '(1)库存不足)x' }, refused, '库存不足'],
  ['one with brackets of its own', 200, { __result: 1, __msg: '(1)库存(一楼) M 差3件' }, refused, '库存(一楼) M 差3件'],
  ['one that ends with its only bracket', 200, { __result: 1, __msg: '库存不足(M)' }, refused, '库存不足(M)'],
  ['no access', 200, { __result: 1, __msg: '(5)[403](6)' }, refused, '系统部分访问被拒绝，请联系启澜软件'],
  ['a lost login', -2, { message: '请重新登录' }, broken, '请重新登录'],
  ['a broken gateway', 502, '<html>', broken, '服务器出现异常，请稍后重试'],
  ['a broken gateway without a word', 502, undefined, lost, undefined],
  ['a time-out', 504, {}, late, undefined],
  ['another status', 500, { message: '满了' }, { ...other, message: '满了' }, undefined],
  ['another status without a word', 404, '<html>', { ...other, message: '请求失败，请重试' }, undefined],
  ['half a JSON', 200, '{"__result":', lost, undefined],
])('%s', async (_, status, data, expected, told) => {
  answer(status, data)
  expect(await outcome()).toMatchObject(expected)
  if (told === undefined) expect(dialogs.alert).not.toHaveBeenCalled()
  else expect(vi.mocked(dialogs.alert).mock.calls[0]![0]).toBe(told)
})

// A quiet request is rejected as abandoned before a refusal is even made, so it counts as told
// without an alert.
test.each<[string, Options, number, boolean]>([
  ['at once', {}, 1, true],
  ['by whoever asks, if he wants to', { callerTellsRefusal: true }, 0, false],
  ['to nobody behind the user’s back', { quiet: true }, 0, true],
])('a refusal is told %s', async (_, options, times, isTold) => {
  answer(200, { __result: 1, __msg: '(1)库存不足)x' })
  expect(await outcome(options)).toMatchObject({ isTold })
  expect(dialogs.alert).toHaveBeenCalledTimes(times)
})

// Noise is looked for only right behind a colon, a comma or an opening square bracket, so a number
// in quotes stays as it came. 1e-7 is above the noise limit of 5e-10, so it is kept, but as a text
// without an exponent.
test.each([
  [-2.7755575615628914e-17, 0],
  [1.100000000000001, 1.1],
  [1e-7, '0.0000001'],
  [85.05, 85.05],
  ['1.100000000000001', '1.100000000000001'],
])('of a reply’s %s arrives %s, without the noise of the server’s arithmetic', async (sent, arrives) => {
  answer(200, { __result: 0, main: [{ FMoney: sent }], sums: [sent] })
  expect(await post('https://host/api/db_query')).toMatchObject({ main: [{ FMoney: arrives }], sums: [arrives] })
})

test('a lost login ends the session', async () => {
  const ended = vi.fn()
  onSessionEnd(ended)
  answer(-2, { message: '请重新登录' })
  await outcome()
  // The hook is queued behind the alert's promise before post() rejects, so it has run by the time
  // outcome() is through.
  expect(ended).toHaveBeenCalledOnce()
})

test.each([
  ['a read is sent once more', { reads: true }, 0, false, 2],
  ['a slow server isn’t asked twice', { reads: true }, 60_000, false, 1],
  ['a read that was cut while the app rested is sent once more', { reads: true }, 60_000, true, 2],
  ['anything else may have been done', {}, 0, false, 1],
])('without an answer %s', async (_, options, after, rests, times) => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const begun = Date.now()
  vi.mocked(send).mockImplementation(() => {
    // This sets the time of leaving to no earlier than the start of the request, so even 60
    // seconds don't count as a slow server.
    if (rests) document.dispatchEvent(new Event('visibilitychange'))
    // Moves the clock while the request is under way: 60 seconds are more than the 20 within which
    // a broken connection shows.
    vi.spyOn(Date, 'now').mockReturnValue(begun + after)
    return Promise.reject(new Error('lost'))
  })
  await expect(post('https://host/api/db_query', {}, options)).rejects.toThrow('请求失败')
  expect(send).toHaveBeenCalledTimes(times)
})

test('the log holds no secret', async () => {
  // vi.mocked() changes only the type, so console.log must be a mock already when this test
  // starts.
  const log = vi.mocked(console.log)
  answer(200, { apicode: 'code-1', main: { rows: [{ FPassword: 'p2' }] } })
  const list = [{ sql: { file: 'UpdateMyPass.Sql', rep_params: { $rep_Pass$: "'p1'" } } }]
  await post('https://host/api/db_query?apicode=code-1', { authentication: 'token-1', list })
  const written = JSON.stringify(log.mock.calls)
  // The file name contains "Pass" as well, but fields are hidden by their names, not by their
  // values, so it stays in the log.
  expect(written).toContain('UpdateMyPass.Sql')
  for (const secret of ['p1', 'p2', 'code-1', 'token-1']) expect(written).not.toContain(secret)
})
