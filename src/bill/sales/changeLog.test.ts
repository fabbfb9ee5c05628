/*
 * Checks which entries the change log makes from a bill's state before and after a change.
 * `beforeEach` sets up one line of goods and one account and lets the log remember them. Each test
 * then replaces `styles` or `accounts` and passes the change rows of a save to `entries`. The bill
 * and the settlement read those variables through getters, so the log sees the replacements
 * without being made anew.
 */
import { beforeEach, expect, test } from 'vitest'
import type { ChangeRow } from '@/api/comm'
import { globalData } from '@/store/login'
import { money, quantity } from '../header/totals'
import type { Bill } from '../types'
import { changeLog } from './changeLog'
import type { Settlement } from './settlement'

const style = { key: '{S}', code: 'A1', name: '卫衣' }
let styles: { key: string; style: typeof style; quantity: number; price: number }[]
let accounts: { key: string; account: { key: string; name: string; code: string }; money: string }[]
let log: ReturnType<typeof changeLog>

/**
 * The stored totals fit the first line of goods, 10 pieces at 20 making 200; otherwise the totals
 * would differ before any change.
 */
const bill = {
  data: { code: 'XS-7', formKey: '{F}', texts: {}, storedTotals: { quantity: 10, money: 200 }, theirTotals: {} },
  declared: { totals: [quantity, money] },
  lines: {
    get styles() {
      return styles
    },
    get totals() {
      const sum = (of: (one: (typeof styles)[0]) => number) => styles.reduce((total, one) => total + of(one), 0)
      return { quantity: sum((one) => one.quantity), money: sum((one) => one.quantity * one.price) }
    },
  },
} as unknown as Bill

beforeEach(() => {
  globalData.userInfo = { ...globalData.userInfo, FName: '小李' }
  styles = [{ key: '{L}', style, quantity: 10, price: 20 }]
  accounts = [{ key: '{A}', account: { key: '{C}', name: '现金', code: '01' }, money: '50' }]
  log = changeLog(bill, {
    lines: {
      get value() {
        return accounts
      },
    },
  } as unknown as Settlement)
  // Must come after the goods and accounts are set, as this is the state that later changes are
  // compared with.
  log.remember()
})

/**
 * A new record has its key under `newValue`, an existing one under `value`. The rows carry no
 * other columns, so the figures in the entries can't come from them.
 */
const row = (__type: ChangeRow['__type'], key: string): ChangeRow => ({
  __type,
  FKey: __type === 'insert' ? { newValue: key } : { value: key },
})

test('a changed quantity is told with the totals that it changes', () => {
  styles = [{ ...styles[0]!, quantity: 12 }]
  // 12 pieces at 20 make 240. The account is sent as an update too, but its amount is still 50, so
  // it gets no entry.
  expect(log.entries({ styles: [row('update', '{L}')], settlement: [row('update', '{A}')] })).toEqual([
    {
      type: '数量变动',
      text: [
        '【手机端】小李;',
        '【单据编号】XS-7;',
        '【单据Key】{F};',
        '【总数量】10 -> 12;',
        '【总金额】200 -> 240;',
        '【款号修改】MasterKey: {L}  款号: 卫衣(A1)  数量: 10 -> 12  价格: 20;',
      ].join('\n'),
    },
  ])
})

test('goods added and taken out, and an account taken out, are entries of their own', () => {
  // The new line has the quantity and price of the old one, so the totals stay at 10 and 200 and
  // no entry tells of them. The removed line and account are gone by now; their texts rest on what
  // was remembered.
  styles = [{ key: '{N}', style: { key: '{T}', code: 'B2', name: '短裙' }, quantity: 10, price: 20 }]
  accounts = []
  const sets = {
    styles: [row('delete', '{L}'), row('insert', '{N}')],
    settlement: [row('delete', '{A}')],
  }
  expect(log.entries(sets)).toEqual([
    { type: '货品新增', text: '【款号新增】MasterKey: {N}  款号: 短裙(B2)  数量: 10  价格: 20;' },
    { type: '货品删除', text: '【款号删除】MasterKey: {L}  款号: 卫衣(A1)  数量: 10  价格: 20;' },
    { type: '项目删除', text: '【项目删除】MasterKey: {A}  项目: 现金(01)  金额: 50;' },
  ])
})

// A save may send a line as an update though none of its values differ.
test('nothing changed, nothing told', () => {
  expect(log.entries({ styles: [row('update', '{L}')] })).toEqual([])
})
