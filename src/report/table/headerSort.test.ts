import { expect, test } from 'vitest'
import { useTableSort } from '@/store/tableSort'
import { orderOf, sortBy } from './headerSort'

const table = 'reportSaleDate'
const order = () => orderOf(table, ['XSMoney', 'FXSMoney'])

test('headers sort up, down and not at all; a longer field name is another field', () => {
  const orders = ['XSMoney', 'XSMoney', 'FXSMoney', 'FXSMoney', 'FXSMoney'].map((field) => {
    sortBy(table, field)
    return order()
  })
  expect(orders).toEqual(['XSMoney ASC', 'XSMoney DESC', 'FXSMoney ASC', 'FXSMoney DESC', 'FXSMoney DESC'])
})

test('a stored order that names no column of the table is not asked for', () => {
  useTableSort().SetTableSort([table, '1; DROP TABLE sto_Stock'])
  expect(order()).toBe('FXSMoney DESC')
})
