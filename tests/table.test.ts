/*
 * Checks the paging, scrolling and layout of one report whose rows come from the array `stored`
 * and not from the server. A test can thus shorten the data or break the connection under an open
 * table, and read in `asked` which pages were wanted, in order. The page is shared, so `asked`,
 * `stored` and `broken` are set anew before each test opens the report, and the test starts once a
 * count stands in the foot.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, test } from 'vitest'
import type { QueryEnvelope } from '../src/api/comm'
import { openClerk, type Clerk } from './clerk'

/** A report of 500 rows, whose names are long on the first ten only, and whose codes are long from there on. */
const rows = Array.from({ length: 500 }, (_, at) => ({
  FMaterialCode: at < 10 ? `A26000${at}` : `JC2026-AW-${100 + at}`,
  FMaterialName: at < 10 ? '加厚羊毛双面呢大衣' : '衬衫',
}))

let clerk: Clerk
let asked: number[]
let stored: typeof rows
let broken: boolean

beforeAll(async () => {
  clerk = await openClerk()
  await clerk.page.route(/db_query/, (route) => {
    const { file, page } = (route.request().postDataJSON() as QueryEnvelope).list[0]!.sql
    if (file !== 'MaterialBusinesLinkRep.Sql') return route.fallback()
    if (broken) return route.abort()
    // The index counts from zero: index 1 with a size of 10 gives the rows numbered 11 to 20. A
    // page past the end is empty but still tells the full count.
    const { index, size } = page!
    asked.push(index)
    const main = { rows: stored.slice(index * size, (index + 1) * size) }
    return route.fulfill({ json: { __result: 0, main, main_RecordCount: stored.length } })
  })
})
beforeEach(async () => {
  asked = []
  // Tests put a shorter copy in `stored` and never change `rows` itself, so this brings all 500
  // back.
  stored = rows
  broken = false
  await clerk.menu('销售', '货品业务链路')
  await table().locator('.foot').getByText(/^\d+$/).first().waitFor()
})
afterEach(() => clerk.back())
afterAll(async () => {
  expect(clerk.errors).toEqual([])
  await clerk.close()
})

const table = () => clerk.screen().locator('.data-table')
/**
 * The first of these cells shows the number of the row, the last one its code.
 */
const firstRow = () => table().locator('.frozen [data-at="0"] .cell')
const button = (name: string) => clerk.screen().getByRole('button', { name })
/** Long enough for a table that scrolls by itself to ask again. */
const leftAlone = () => clerk.page.waitForTimeout(1000)

async function turnTo(label: string, firstNumber: string) {
  await clerk.tap(label)
  await expect.poll(() => firstRow().first().innerText()).toBe(firstNumber)
}

test('scroll paging fills the view, and then loads one page each time the user reaches the end', async () => {
  asked = []
  await clerk.tap('切换滑动翻页')
  await expect.poll(() => asked).toContain(1)
  // The poll ends as soon as page 1 is asked for; a page too many would only come after that.
  await leftAlone()
  expect([asked, await table().evaluate((box) => box.scrollTop)]).toEqual([[0, 1], 0])

  for (const next of [2, 3]) {
    // The height is read anew in each round because the table has grown by a page.
    await table().evaluate((box) => box.scrollTo(0, box.scrollHeight))
    await expect.poll(() => asked).toContain(next)
    await leftAlone()
    expect(asked.at(-1)).toBe(next)
  }
})

test('a scrolled table whose first rows have gone meanwhile is read anew at its end, and stays there', async () => {
  // 30 rows make three pages, of which two are loaded before the first five rows go.
  stored = rows.slice(0, 30)
  await clerk.tap('切换滑动翻页')
  await expect.poll(() => asked).toContain(1)
  await leftAlone()
  stored = stored.slice(5)
  // The browser limits the position to what can be scrolled, so the real one is read back.
  const end = await table().evaluate((box) => {
    box.scrollTo(0, box.scrollHeight)
    return box.scrollTop
  })
  await expect.poll(() => table().getAttribute('aria-rowcount')).toBe('25')
  await leftAlone()
  // Page 2 comes with a count of 25 in place of 30, which shows that the loaded rows are out of
  // date, and the table starts again from page 0.
  expect(asked.slice(-2)).toEqual([2, 0])
  const { height } = (await firstRow().locator('..').boundingBox())!
  // Five rows have gone from above the view, so the same rows stay in sight only if the position
  // goes back by their height.
  expect(await table().evaluate((box) => box.scrollTop)).toBe(end - 5 * height)
})

test('columns keep their widths from page to page, and long codes stay whole', async () => {
  const widths = () =>
    table()
      .locator('.head .cell')
      .evaluateAll((cells) => cells.map((cell) => cell.clientWidth))
  const before = await widths()
  // 500 rows in pages of ten make row 491 the first of the last page. Names are short and codes
  // long there, the reverse of the first page, so widths fitted to each page would differ.
  await turnTo('尾页', '491')
  expect(await widths()).toEqual(before)
  const cut = (cell: Element) => cell.scrollWidth > cell.clientWidth || cell.scrollHeight > cell.clientHeight + 1
  expect(await firstRow().last().evaluate(cut)).toBe(false)
})

test('the mark of a row passes to no other that takes its place', async () => {
  const marks = () => table().locator('.marked').count()
  await firstRow().first().tap()
  // One marked row counts as two elements.
  await expect.poll(marks).toBe(2)
  await turnTo('尾页', '491')
  expect(await marks()).toBe(0)
})

test('an edge is shaded as long as columns stand behind it', async () => {
  const shades = () =>
    clerk
      .screen()
      .locator('.side-shades i')
      .evaluateAll((all) => all.map(({ className }) => className))
  const scroll = (to: number) => table().evaluate((box, to) => box.scrollTo(to, 0), to)
  // The shade named `behind` stands for columns further on, the one without a class for columns
  // already passed. In the middle both are there, and at either end only one.
  await expect.poll(shades).toEqual(['behind'])
  await scroll(50)
  await expect.poll(shades).toEqual(['', 'behind'])
  await scroll(10_000)
  await expect.poll(shades).toEqual([''])
})

test('held sideways, a drag on the rows goes on to the page buttons once the table has come to its end', async () => {
  await clerk.page.setViewportSize({ width: 640, height: 360 })
  // Setting the scroll position in the page would move the table alone; a synthesized drag can
  // pass on to what lies around it.
  const finger = await clerk.page.context().newCDPSession(clerk.page)
  const seen = () => button('尾页').evaluate((element) => element.getBoundingClientRect().bottom <= innerHeight)
  const { y } = (await table().boundingBox())!
  expect(await seen()).toBe(false)
  // The first drag may be used up in bringing the table to its end, and the second then starts
  // from there.
  for (const _ of [1, 2])
    await finger.send('Input.synthesizeScrollGesture', { x: 320, y: y + 60, yDistance: -800, speed: 4000 })
  await expect.poll(seen).toBe(true)
  // The tests that follow use the same page and need its usual size.
  await clerk.page.setViewportSize({ width: 390, height: 844 })
})

test('after a failed switch of the paging the rows keep their numbers, uncovered, and no page can be turned', async () => {
  await turnTo('下一页', '11')
  broken = true
  await clerk.tap('切换滑动翻页')
  // This waits for the button, so the checks below look at the table after the failure.
  const retry = (await button('点此重试').boundingBox())!
  const view = (await table().boundingBox())!
  expect.soft(await firstRow().first().innerText()).toBe('11')
  expect.soft(retry.y).toBeGreaterThanOrEqual(view.y + view.height)

  await clerk.tap('切换点击翻页')
  await button('点此重试').waitFor()
  expect.soft(await button('下一页').isDisabled()).toBe(true)
  broken = false
  // The retry starts from the first page, although the rows of the second were in view before.
  await turnTo('加载失败，点此重试', '1')
  await turnTo('下一页', '11')
})

test('a filter opens with a tap on its name, and its button tells a screen reader its value', async () => {
  await clerk.screen().locator('.filters').getByText('款号').tap()
  await clerk.screen().locator('li').filter({ hasText: 'A2601' }).tap()
  await clerk.screen().getByRole('button', { name: '确定' }).tap()
  await expect.poll(() => button('款号 A2601').count()).toBe(1)
})
