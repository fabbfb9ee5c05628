/*
 * Loses the session under a sales bill that was saved with 5 pieces and then changed to 6, and
 * expects the 6 to be there still after one failed and one good login. The same unsaved bill then
 * has to hold back a reload and be saved at last.
 */
import { expect, test } from 'vitest'
import { clerkForEach, type Clerk } from './clerk'

let clerk: Clerk
clerkForEach((opened) => (clerk = opened))

/** The data server answers nothing more until somebody logs in. */
const endSession = () =>
  clerk.page.evaluate(() => {
    const { fetch } = window
    // The first body that names Login.sql puts the real fetch back, so the wrong password is
    // already judged by the server.
    window.fetch = async (url, request) => {
      if (!String(request?.body).includes('Login.sql')) {
        return { status: -2, text: async () => '{"message":"登录已失效，请重新登录"}' } as Response
      }
      window.fetch = fetch
      return fetch(url, request)
    }
  })

async function logIn(password: string): Promise<void> {
  await clerk.page.getByPlaceholder('请输入用户名').fill('system')
  await clerk.page.getByPlaceholder('请输入密码').fill(password)
  await clerk.tap('登录')
}

test('a typed bill outlives the end of the session, and a reload asks before it is dropped', async () => {
  const { page } = clerk
  await clerk.menu('销售', '发货')
  await clerk.choose('客户', '温州')
  await clerk.choose('仓库', '成品总仓')
  await clerk.addStyle('A2603', '新增款号')
  await clerk.type(1, '5')
  await clerk.tap('保存')
  await clerk.says('保存成功')
  await clerk.tap('修改')
  await clerk.type(1, '6')

  await endSession()
  await clerk.tap('保存')
  await clerk.says('登录已失效，请重新登录')
  await clerk.confirm()
  await logIn('wrong')
  await clerk.says('用户名或密码错误')
  await clerk.confirm()
  await logIn('123456')
  await expect.poll(() => clerk.shown('单据总数')).toBe('6')

  let asked = ''
  page.once('dialog', (dialog) => {
    asked = dialog.type()
    return dialog.dismiss()
  })
  // The dismissed dialog keeps the page, and a rejected evaluation must not end the test.
  await page.evaluate(() => location.reload()).catch(() => {})
  await expect.poll(() => asked).toBe('beforeunload')

  await clerk.tap('保存')
  await clerk.says('保存成功')
})
