/*
 * Types into bills and a profile text through the phone's own keyboard, partly as plain keys and
 * partly as compositions sent over the DevTools protocol. The compositions are mostly left open,
 * so the app has to take over the text when the focus moves or Enter is pressed. Each test has its
 * own page and keyboard session. Some hold back the answers about prices to let them arrive in the
 * middle of the typing.
 */
import type { CDPSession } from 'playwright-core'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { openClerk, type Clerk } from './clerk'

declare const stack: typeof import('@/screens/stack')

/** The phone's own keyboard is in use, and composes numbers as it does words. */
let clerk: Clerk
let keyboard: CDPSession
beforeEach(async () => {
  clerk = await openClerk(undefined, {
    async prepare(page) {
      // The setting has to be stored before the scripts of the app run, as an init script does on
      // each load.
      await page.addInitScript(() => localStorage.setItem('systemSetting', '{"inputKeyBoard":false}'))
    },
  })
  keyboard = await clerk.page.context().newCDPSession(clerk.page)
})
afterEach(async () => {
  // Closing comes first, so a failed check doesn't leave the browser open.
  await clerk.close()
  expect(clerk.errors).toEqual([])
})

/** With each key it sends all that it has composed. */
async function compose(text: string): Promise<void> {
  // For `100` it sends 1, 10 and 100, each in place of the one before. Nothing commits the last
  // one.
  for (let end = 1; end <= text.length; end++)
    await keyboard.send('Input.imeSetComposition', { text: text.slice(0, end), selectionStart: end, selectionEnd: end })
}

async function holdPrices(): Promise<() => void> {
  let come = () => {}
  const late = new Promise<void>((done) => (come = done))
  await clerk.page.route(/db_query/, async (route) => {
    // Requests about prices wait until the returned function is called; after that they pass at
    // once, as the promise stays resolved.
    if (/Price/.test(route.request().postData()!)) await late
    await route.continue()
  })
  return come
}

const field = (label: string) =>
  clerk
    .screen()
    .locator('label')
    .filter({ has: clerk.page.getByText(label, { exact: true }) })
    .first()
    .locator('input')
const cell = (at: number) => clerk.screen().locator(`td[data-at="${at}"] input`).first()

const shown = () => Promise.all([cell(0), cell(1), field('原价:'), field('单价:')].map((box) => box.inputValue()))

test('a composed number arrives once and whole, also by Enter; a minus turns the figure that is selected', async () => {
  await clerk.menu('销售', '发货')
  await clerk.choose('客户', '温州')
  await clerk.choose('仓库', '成品总仓')
  // The hold must be in place before the style is added, which is what asks for its prices.
  const letPricesCome = await holdPrices()
  await clerk.addStyle('A2603', '新增款号')
  await field('原价:').tap()
  await compose('1')
  // The prices arrive while the 1 is still being composed, and must neither overwrite it nor break
  // off the composition.
  letPricesCome()
  await expect.poll(() => field('单价:').inputValue()).toBe('89')
  await compose('100')

  await cell(0).tap()
  await compose('１２')
  await cell(1).tap()
  await compose('.5')
  await field('单价:').tap()
  await compose('12.345')
  // `１２` in wide digits has become 12 and `.5` has become 0.5, but the price keeps its three
  // decimals while its box has the focus. The tap on another box then rounds 12.345 to 12.35.
  expect(await shown()).toEqual(['12', '0.5', '100', '12.345'])
  await cell(0).tap()
  expect(await shown()).toEqual(['12', '0.5', '100', '12.35'])

  await clerk.page.keyboard.type('-')
  expect(await shown()).toEqual(['-12', '0.5', '100', '12.35'])
  // The minus has turned the selected 12 into -12, and the next digit replaces the 12 but keeps
  // the sign.
  await clerk.page.keyboard.type('7')
  expect(await shown()).toEqual(['-7', '0.5', '100', '12.35'])
  // The 7 is deleted.
  const rest = { text: '-', selectionStart: 1, selectionEnd: 1, replacementStart: 0, replacementEnd: 2 }
  // The range from 0 to 2 covers the whole `-7`, which the lone minus replaces.
  await keyboard.send('Input.imeSetComposition', rest)
  await keyboard.send('Input.insertText', { text: '-' })
  await clerk.page.keyboard.type('8')
  expect(await shown()).toEqual(['-8', '0.5', '100', '12.35'])
  await cell(1).tap()
  await cell(0).tap()
  // The tap selects a figure that is negative already; the minus must not turn it into 9.
  await clerk.page.keyboard.type('-9')
  expect(await shown()).toEqual(['-9', '0.5', '100', '12.35'])

  await clerk.tap('批量输入')
  await clerk.page.getByLabel('请输入批量值').last().waitFor()
  await compose('３')
  await clerk.page.keyboard.press('Enter')
  await expect.poll(shown).toEqual(['3', '3', '100', '12.35'])
  await clerk.tap('保存')
  await clerk.says('保存成功')
})

test('Enter sends the whole text, which the keyboard may not have done with', async () => {
  // `void` keeps the result of `open` from being awaited and sent back to the test.
  await clerk.page.evaluate(() => void stack.open('/pages/mine/my'))
  const motto = clerk.screen().locator('.names button').last()
  // A letter that is deleted and typed anew changes nothing.
  for (const typed of ['薄利多销', '销']) {
    await motto.tap()
    await clerk.screen().getByLabel('修改签名').tap()
    await clerk.page.keyboard.press('End')
    // In the second round this takes away the 销 that the composition then puts back, so the text
    // ends as it began.
    await clerk.page.keyboard.press('Backspace')
    await compose(typed)
    await clerk.page.keyboard.press('Enter')
    await expect.poll(() => motto.innerText()).toBe('薄利多销')
  }
})

test('in a line of cloth, too, a digit takes the place of a zero, and of a price that comes into its open box', async () => {
  await clerk.menu('销售', '发货3')
  await clerk.choose('客户', '温州')
  const letPricesCome = await holdPrices()
  await clerk.choose('货品名称', '口袋布')
  await field('单价').tap()
  letPricesCome()
  // The price has to be in the open box before the 5 is typed, or there would be nothing to
  // replace.
  await expect.poll(() => field('单价').inputValue()).not.toBe('')
  await clerk.page.keyboard.type('5')
  // A tap at the left edge could put the caret before the zero, and the 4 would then make 40.
  await field('空差').tap({ position: { x: 2, y: 10 } })
  await clerk.page.keyboard.type('4')
  expect([await field('单价').inputValue(), await field('空差').inputValue()]).toEqual(['5', '4'])
})

test('an amount of the bill or of its settlement is replaced, wherever it is tapped, and never left out unseen', async () => {
  let saves = 0
  clerk.page.on('request', (request) => void (request.postData()?.includes('__updateTable') && saves++))
  await clerk.menu('销售', '发货')
  await clerk.choose('客户', '温州')
  await clerk.choose('仓库', '成品总仓')
  await clerk.addStyle('A2603', '新增款号')
  await cell(0).tap()
  await clerk.page.keyboard.type('1')
  for (const pane of ['拓展', '财务(收款)']) await clerk.screen().getByText(pane, { exact: true }).tap()
  await clerk.screen().getByRole('button', { name: '新增', exact: true }).last().tap()
  const boxes = [field('其他金额'), clerk.screen().locator('section input.number')]
  // The second amount shows that the first is replaced: typed in front of it, 35 would give 35120.
  for (const typed of ['120', '35']) {
    for (const box of boxes) {
      await box.tap({ position: { x: 2, y: 10 } })
      await clerk.page.keyboard.type(typed)
    }
  }
  expect(await Promise.all(boxes.map((box) => box.inputValue()))).toEqual(['35', '35'])

  const save = clerk.screen().getByRole('button', { name: '保存' })
  const told = clerk.page.getByText('请输入正确的数字')
  for (const [box, typed, press] of [
    [boxes[0]!, '1..2', () => save.tap()],
    [boxes[1]!, '.', () => save.click({ delay: 700 })],
    [boxes[1]!, '-', () => save.tap()],
  ] as const) {
    await box.tap()
    await clerk.page.keyboard.type(typed)
    await press()
    await told.waitFor()
    // The message has to go before the next round, which could otherwise take it for its own.
    await told.waitFor({ state: 'hidden' })
  }
  expect(saves).toBe(0)
  await save.tap()
  await clerk.says('保存成功')
})
