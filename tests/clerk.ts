import { afterEach, beforeEach, expect } from 'vitest'
import { logIn, openPhone, type PhoneOptions } from './phone'

/** A clerk with a phone: what he taps, types and reads on the screen on top. */
export async function openClerk(who?: Parameters<typeof logIn>[1], options?: PhoneOptions) {
  const phone = await openPhone(options)
  await logIn(phone, who)
  const { page, screen } = phone

  return {
    ...phone,
    tap: (name: string) => screen().getByRole('button', { name, exact: true }).first().tap(),
    async menu(tab: string, entry: string) {
      await screen().getByText(tab, { exact: true }).last().tap()
      await screen().getByText(entry, { exact: true }).first().tap()
    },
    /** Opens the list behind a field and takes a row. */
    async choose(label: string, row: string) {
      await screen().getByText(label, { exact: true }).tap()
      await screen().locator('li').filter({ hasText: row }).first().tap()
    },
    /** What a field of the bill's header says. */
    shown(label: string | RegExp) {
      const field = screen()
        .locator('label')
        .filter({ has: page.getByText(label, { exact: true }) })
      return field.locator('output, button').innerText()
    },
    async addStyle(code: string, button = '新增') {
      await screen().getByRole('button', { name: button, exact: true }).first().tap()
      await screen().locator('li').filter({ hasText: code }).tap()
    },
    /** Types a quantity into a cell of the first style, on the app's keypad. */
    async type(cell: number, digits: string) {
      const keypad = page.locator('.keypad')
      await screen().locator(`td[data-at="${cell}"]`).first().tap()
      for (const key of ['清空', ...digits, '完成']) await keypad.getByText(key, { exact: true }).tap()
    },
    stock: (cell: number) => screen().locator(`td[data-at="${cell}"] small`).first().innerText().then(Number),
    /** An entry of the sheet "扩展". */
    async more(entry: string) {
      await screen().getByRole('button', { name: '更多' }).tap()
      await page.getByRole('option', { name: entry, exact: true }).tap()
    },
    says: (text: string) => page.getByText(text).last().waitFor(),
    confirm: () => page.getByRole('button', { name: '确定' }).tap(),
    /** The app drops a press that comes right after the end of a wait. No user is that fast. */
    async back() {
      await page.waitForTimeout(300)
      await screen().getByRole('button', { name: '返回' }).tap()
    },
  }
}

export type Clerk = Awaited<ReturnType<typeof openClerk>>

/** Each test gets a clerk of its own, whose phone must have reported no error by its end. */
export function clerkForEach(opened: (clerk: Clerk) => void): void {
  let clerk: Clerk
  beforeEach(async () => void opened((clerk = await openClerk())))
  afterEach(async () => {
    await clerk.close()
    expect(clerk.errors).toEqual([])
  })
}
