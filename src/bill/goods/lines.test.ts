/*
 * Types into lines, walks the keypad, saves and prints, and checks what the line, the change set
 * or the printed row then holds. The lines come from `lineOf`, built on one small style and the
 * spec of a bill, and typing goes through a cursor that remembers the place aimed at between
 * calls. For saving, `changeSets` works out the records to write, and `takeBack` has to follow
 * before the next change set, because it settles what counts as stored. Nothing is sent anywhere.
 */
import { beforeEach, expect, test } from 'vitest'
import type { ChangeRow, Holder } from '@/api/comm'
import { transferGrid } from '@/pages-bill/allot/lines'
import { purchaseReturnRows } from '@/pages-bill/purchaseReturn2/lines'
import { shipmentGrid, shipmentRows } from '@/pages-devovi/sale/lines'
import { withSortedLists } from '@/picker/style'
import { useCommon } from '@/store/common'
import type { Key } from '../keypad/keys'
import { changeSets, takeBack } from './changes'
import { textAt, useCursor, type Place } from './cursor'
import { moneyOf, newLine, readStyle, type Line } from './line'
import type { LineSpec } from './lineSpec'
import { printRows } from './print'

const entry = (code: string, name: string) => ({ key: `{${code}}`, code, name })
/**
 * Two colours by two sizes make four cells, in the order red S, red M, white S, white M.
 */
const style = {
  ...entry('A1', '卫衣'),
  unit: '件',
  pictures: [],
  colours: [entry('01', '红色'), entry('02', '白色')],
  sizes: [entry('1', 'S'), entry('2', 'M')],
}

// One test sets the decimals of prices to 0, so they go back to 2 before every test.
beforeEach(() => useCommon().SET_SYSTEMPARAMS({ 10002: { FName: '', FValue: 2 } }))

test('colours whose codes are no numbers stand in a stored line as they did when its style was picked', async () => {
  const entries = JSON.stringify(['10', 'XS', '2'].map((FCode) => ({ FKey: FCode, FCode, FName: FCode })))
  const style = { FColorList: entries, FSizeList: entries }
  // Both sides pass through `readStyle`, so this checks that its sort gives the same order from
  // the raw list as from one already sorted by the picker. Cells are found by the index of colour
  // and size, so another order would put quantities under the wrong names.
  expect(readStyle(style)).toEqual(readStyle((await withSortedLists(style))!))
})

/**
 * Without cells the second argument is 0, which `Object.assign` ignores, so the line keeps the
 * empty cells of `newLine`. Given cells replace the whole array, so a grid needs all four.
 */
const lineOf = (spec: LineSpec, values: Partial<Line['values']> = {}, cells: string[] = []): Line =>
  Object.assign(newLine(spec, style, values), cells.length && { cells })

// Two minus signs around digits cancel each other, other characters drop out, and a number ends
// after 15 digits. A lone minus stays, as digits may still follow.
test.each([
  ['12-', '-12'],
  ['-12-', '12'],
  ['-', '-'],
  ['--', '-'],
  ['45.5', '45.5'],
  ['1e5', '15'],
  ['数 7 件', '7'],
  ['12345678901234567890', '123456789012345'],
])('a quantity typed as %s on the phone’s keyboard becomes %s', (typed, shown) => {
  const line = lineOf(shipmentGrid)
  useCursor(shipmentGrid).type(line, 0, typed)
  expect(line.cells[0]).toBe(shown)
})

const prices = (line: Line) => [line.values.listPrice, line.values.price, line.values.discount].join(' ')

// A discount is in tenths: 80 of 100 is 8. Text that is no number, such as 1.2.3, moves nothing
// else. The discount follows from the price as typed, not as rounded: 1.005 / 3 × 10 is 3.35,
// while 1.01 would give 3.37.
test.each<[start: string, place: Place, typed: string, then: string]>([
  ['100 100 10', 'discount', '8', '100 80 8'],
  ['100 80 8', 'price', '90', '100 90 9'],
  ['12 12 10', 'listPrice', '12.345', '12.35 12.35 10'],
  ['12 12 10', 'listPrice', '12。5', '12.5 12.5 10'],
  ['12 12 10', 'listPrice', '1.2.3', '1.2.3 12 10'],
  ['0 0 10', 'price', '8', '8 8 10'],
  ['3 3 10', 'price', '1.005', '3 1.01 3.35'],
  ['5 5 10', 'listPrice', '-7', '7 7 10'],
])('from prices %s, %s typed as %s gives %s', (start, place, typed, then) => {
  const [listPrice, price, discount] = start.split(' ')
  const line = lineOf(shipmentRows, { listPrice, price, discount })
  useCursor(shipmentRows).type(line, place, typed)
  expect(prices(line)).toBe(then)
})

// The texts are typed one after the other without leaving the field. Emptying it on purpose gives
// 0, but a text that can't be read leaves no price at all.
test.each([
  [['1..2'], ''],
  [['.'], ''],
  [['.', ''], '0'],
  [['.', '.5'], '0.5'],
])('a price typed as %j is left as "%s", and missing where that is none', (typed, left) => {
  const typing = useCursor(shipmentRows)
  const line = lineOf(shipmentRows, { listPrice: '100', price: '100' })
  typing.aim(line, 'price')
  for (const text of typed) typing.type(line, 'price', text)
  typing.leave()
  expect([line.values.price, 'price' in line.missing]).toEqual([left, !left])
})

const keys = (to: ReturnType<typeof useCursor>, text: string) => [...text].forEach((key) => to.key(key as Key))

test.each<[decimals: number, place: Place, typed: string, kept: string]>([
  [0, 'price', '1288.55', '1289'],
  [0, 'price', '12.00', '12'],
  [2, 'price', '1288.551300', '1288.55'],
  [0, 'discount', '8.55', '8.55'],
  [0, 'quantity', '45.5', '45.5'],
])('where prices have %s decimals, %s stands as typed, %s, until it is left as %s', (FValue, place, typed, kept) => {
  useCommon().SET_SYSTEMPARAMS({ 10002: { FName: '', FValue } })
  const typing = useCursor(shipmentRows)
  const line = lineOf(shipmentRows, { listPrice: '100', price: '100' })
  typing.aim(line, place)
  typing.key('clear')
  keys(typing, typed)
  // Compared as numbers, because the line's text has to take its final form, 12 for 12.00, only
  // after `leave`.
  expect([typing.text(typing.target.value!), Number(textAt(line, place))]).toEqual([typed, Number(kept)])
  typing.leave()
  expect(textAt(line, place)).toBe(kept)
})

// The minus turns the preset 1 into -1 at once, and a digit after it replaces the 1 but keeps the
// sign.
test.each([
  ['5', '5'],
  ['-5', '-5'],
  ['-5-', '5'],
  ['-', '-1'],
])('on a new row the keys %s give %s: a digit takes the place of the preset quantity', (pressed, quantity) => {
  const typing = useCursor(shipmentRows)
  const line = lineOf(shipmentRows)
  typing.aim(line, 'quantity')
  keys(typing, pressed)
  expect(line.values.quantity).toBe(quantity)
})

test('the list price follows a price begun without one, on its own line and only until it is typed itself', () => {
  const typing = useCursor(shipmentRows)
  const first = lineOf(shipmentRows)
  const second = lineOf(shipmentRows, { listPrice: '100', price: '100' })
  typing.aim(first, 'price')
  keys(typing, '80')
  // Moving on doesn't end the following: the price goes from 80 by way of 8 to 85, and the list
  // price goes along.
  typing.next()
  typing.aim(first, 'price')
  typing.key('back')
  keys(typing, '5')
  expect(prices(first)).toBe('85 85 10')
  typing.aim(second, 'price')
  typing.key('clear')
  keys(typing, '50')
  expect(prices(second)).toBe('100 50 5')
  // The cursor has been on another line since, so the list price stays at 85, and 17 / 85 × 10
  // gives a discount of 2.
  typing.aim(first, 'price')
  typing.key('clear')
  keys(typing, '17')
  expect(prices(first)).toBe('85 17 2')
})

// The last caption comes twice because `next` stays on the last field.
test.each<[LineSpec, string, string[]]>([
  [shipmentGrid, '-5', ['原价:', '单价:', '折扣:', '红色\\S:', '红色\\M:', '白色\\S:', '白色\\M:', '白色\\M:']],
  [transferGrid, '5', ['单价:', '红色\\S:', '红色\\M:', '白色\\S:', '白色\\M:', '白色\\M:']],
  [shipmentRows, '-5', ['原价:', '单价:', '折扣:', '数量:', '数量:']],
  [purchaseReturnRows, '-5', ['原单价:', '单价:', '数量:', '数量:']],
])(
  'the keypad walks on from field to field; its minus turns a quantity where the bill has it',
  (spec, turned, captions) => {
    const typing = useCursor(spec)
    const line = lineOf(spec)
    typing.aim(line, spec.prices === 'one' ? 'price' : 'listPrice')
    const walked = captions.map(() => {
      const caption = typing.caption(typing.target.value!)
      typing.next()
      return caption
    })
    expect(walked).toEqual(captions)
    // The walk has ended on a quantity, so the minus is tried there and not on a price.
    typing.key('clear')
    keys(typing, '5-')
    const { place } = typing.target.value!
    expect(textAt(line, place)).toBe(turned)
  },
)

/**
 * Sums a row up as type, key and quantity. The key is the holder's first value, whatever its
 * property is called, and a row without a quantity, such as a delete, ends after the key.
 */
const written = (rows: ChangeRow[] = []) =>
  rows.map(({ __type, FKey, FNum }) => {
    const [key] = Object.values(FKey as Holder)
    return [__type, key, (FNum as { newValue?: string } | undefined)?.newValue].filter(Boolean).join(' ')
  })

test('a save writes what changed: new cells, typed ones, emptied ones, and nothing that never was', () => {
  const line = lineOf(shipmentGrid, { price: '19.9' }, ['3', '', '05', '-'])
  const first = changeSets(shipmentGrid, [line], '{F}', () => '')
  // `changeSets` has given keys to the records it inserts. Here these are red S and white S, as an
  // empty cell and a lone minus get none.
  const [red, white] = line.records.filter(({ cell }) => cell.key).map(({ cell }) => cell.key)
  expect(written(first.cells)).toEqual([`insert ${red} 3`, `insert ${white} 5`])
  // A cell's amount is the bare floating point product, 59.699999999999996, not the 59.7 that a
  // print shows.
  expect(first.cells![0]).toMatchObject({ FMoney: { newValue: String(3 * 19.9) }, FColorKey: { newValue: '{01}' } })
  expect(first.cells![0]).not.toHaveProperty('FSoFormKey')
  expect(takeBack([line], first)).toEqual([line])

  // Against what was taken back, red S is emptied, red M is new and white S goes from 5 to 6: one
  // delete, one insert and one update.
  line.cells = ['', '7', '6', '']
  const second = changeSets(shipmentGrid, [line], '{F}', () => '')
  expect(written(second.cells)).toEqual([`delete ${red}`, `update ${white} 6`, `insert ${line.records[1]!.cell.key} 7`])
  expect(second.sizes!.map(({ __type }) => __type)).toEqual(['delete', 'update', 'insert'])
  takeBack([line], second)

  line.deleted = true
  const last = changeSets(shipmentGrid, [line], '{F}', () => '')
  // Two cells, their two size records and the style line make five. Red S is already gone and
  // isn't deleted again.
  expect([...last.cells!, ...last.styles!, ...last.sizes!].map(({ __type }) => __type)).toEqual(Array(5).fill('delete'))
  expect(takeBack([line], last)).toEqual([])
})

// `String(0.0000001)` would be 1e-7.
test('a tiny quantity goes out in digits', () => {
  const { cells, styles } = changeSets(
    shipmentGrid,
    [lineOf(shipmentGrid, {}, ['0.0000001', '', '', ''])],
    '{F}',
    () => '',
  )
  expect([cells, styles]).toMatchObject(Array(2).fill([{ FNum: { newValue: '0.0000001' } }]))
})

test('a print shows exact amounts, colours in the short form of its bill, and no colour that comes to nothing', () => {
  const way = { mode: 'simple', colours: style.colours } as const
  const print = (spec: LineSpec, line: Line) => printRows(spec, [line], { ...way, moneyOf: (of) => moneyOf(spec, of) })
  // White comes to 2 - 2 = 0 and so gets no printed row, while red comes to 3.
  const cells = ['1', '2', '2', '-2']
  const sold = print(shipmentGrid, lineOf(shipmentGrid, { price: '19.9' }, cells))
  expect(sold).toEqual([
    expect.objectContaining({ color: '红', num: 3, money: 59.7, price: '19.9', modelName: '卫衣' }),
  ])
  expect(print(transferGrid, lineOf(transferGrid, {}, cells))[0]).toMatchObject({ color: '01红' })
  const row = lineOf(shipmentRows, { colour: '白色', quantity: '3', price: '19.9' })
  expect(print(shipmentRows, row)).toEqual([expect.objectContaining({ color: '02白', num: '3', money: 59.7 })])
  expect(print(shipmentRows, lineOf(shipmentRows, { quantity: '-' }))).toEqual([])
})
