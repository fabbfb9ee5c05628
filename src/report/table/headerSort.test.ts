import { expect, test } from 'vitest'
import { orderOf, sortBy } from './headerSort'

test('headers sort up, down and not at all; a longer field name is another field', () => {
  const orders = ['XSMoney', 'XSMoney', 'FXSMoney', 'FXSMoney', 'FXSMoney'].map((field) => {
    sortBy('reportSaleDate', field)
    return orderOf('reportSaleDate')
  })
  expect(orders).toEqual(['XSMoney ASC', 'XSMoney DESC', 'FXSMoney ASC', 'FXSMoney DESC', 'FXSMoney DESC'])
})
