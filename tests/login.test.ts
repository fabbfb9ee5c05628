/*
 * Tries the login form on a phone that is opened anew for each test, with a server of its own, so
 * a changed password or a remembered choice reaches no other test. `fill` picks an account set and
 * hands over to `enter`, while `logIn` does a whole login and waits for the first screen.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { logIn, openPhone, type Phone } from './phone'

let phone: Phone
beforeEach(async () => {
  phone = await openPhone()
})
afterEach(async () => {
  expect(phone.errors).toEqual([])
  await phone.close()
})

const fill = async (phone: Phone, password: string) => {
  await phone.page.getByText('请选择帐套').tap()
  await phone.page.getByRole('option').first().tap()
  await enter(phone, password)
}

/**
 * Needs an account set that is already chosen, as it is after a reload, and does not wait for the
 * outcome.
 */
const enter = async ({ page }: Phone, password: string) => {
  await page.getByPlaceholder('请输入用户名').fill('system')
  await page.getByPlaceholder('请输入密码').fill(password)
  await page.getByRole('button', { name: '登录' }).tap()
}

test('a user logs in, and a reload ends at the login with what he chose', async () => {
  const { page } = phone
  await logIn(phone)
  await page.reload()
  await page.getByRole('button', { name: '登录' }).waitFor()
  expect(await page.getByText('2262').count()).toBe(1)
  // The whole store is searched as one text, so the password would be found under any key.
  const stored = await page.evaluate(() => JSON.stringify(localStorage))
  expect(stored).not.toContain('123456')
})

test('a new password logs in as it was typed, with a blank behind it', async () => {
  const { page, screen } = phone
  await logIn(phone)
  await screen().getByRole('button', { name: '设置' }).tap()
  for (const entry of ['个人中心', '修改密码']) await screen().getByText(entry).tap()
  // The placeholder matches two fields, so they are told apart by position, and both get the
  // trailing blank.
  for (const at of [0, 1]) await screen().getByPlaceholder('新密码').nth(at).fill('secret9 ')
  await screen().getByRole('button', { name: '修改密码' }).tap()
  await page.getByText('修改成功').waitFor()
  await page.reload()
  await enter(phone, 'secret9 ')
  await page.locator('[data-route="/pages/tabbar/index"]').waitFor()
})

test.each([
  ['a wrong password', undefined, '用户名或密码'],
  ['a server out of reach', (route: { abort: () => void }) => route.abort(), '服务器连接失败，请稍后重试'],
  [
    'an answer that is no data',
    (route: { fulfill: (reply: object) => void }) => route.fulfill({ status: 200, body: '<html>' }),
    '服务器连接失败，请稍后重试',
  ],
])('%s is told, and the form stays as typed', async (_, answer, message) => {
  const { page } = phone
  // This has to be in place before the form is sent. A case without an answer of its own goes
  // through to the practice server, which judges the password.
  if (answer) await page.route('**/api/db_query*', answer as never)
  await fill(phone, 'wrong')
  await page.getByText(message).waitFor()
  expect(await page.getByPlaceholder('请输入密码').inputValue()).toBe('wrong')
  expect(await page.getByRole('button', { name: '登录' }).isEnabled()).toBe(true)
})
