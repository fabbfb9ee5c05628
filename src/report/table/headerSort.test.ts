/*
 * Checks header sorting together with the store that holds the chosen order: by taps, by an order
 * put straight into the store, and by the orders that tables start with.
 */
import { expect, test } from 'vitest'
import { useTableSort } from '@/store/tableSort'
import { useHeaderSort } from './headerSort'

const key = 'reportSaleDate'
const sorting = (order = 'FXSMoney DESC') => useHeaderSort(key, order, ['XSMoney', 'FXSMoney'])

test('headers sort up, down and not at all; a longer field name is another field', () => {
  const { order, sortBy } = sorting()
  // The third tap is on another field and starts at ASC again. The fifth empties the choice, so
  // the table's own order answers.
  const orders = ['XSMoney', 'XSMoney', 'FXSMoney', 'FXSMoney', 'FXSMoney'].map((field) => {
    sortBy(field)
    return order()
  })
  expect(orders).toEqual(['XSMoney ASC', 'XSMoney DESC', 'FXSMoney ASC', 'FXSMoney DESC', 'FXSMoney DESC'])
})

test('a stored order that names no column of the table is not asked for', () => {
  const { order } = sorting()
  useTableSort().SetTableSort([key, '1; DROP TABLE sto_Stock'])
  expect(order()).toBe('FXSMoney DESC')
})

test('a table starts in its own order, and says so where that is the order of one column', () => {
  const starts = ['FXSMoney DESC', 'XSMoney ASC, FXSMoney ASC'].map((own) => {
    // Both rounds use the same key, so the store is emptied before each.
    useTableSort().$reset()
    return [sorting(own).order(), useTableSort().table[key]!.value]
  })
  expect(starts).toEqual([
    ['FXSMoney DESC', 'FXSMoney DESC'],
    ['XSMoney ASC, FXSMoney ASC', ''],
  ])
})
