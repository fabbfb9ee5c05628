/*
 * Checks that being unfolded belongs to the row and not to the place where its card is drawn.
 */
import { expect, test } from 'vitest'
import { h, nextTick, render } from 'vue'
import type { Row } from '@/utils/rows'
import ReportCard from './ReportCard.vue'

test('an unfolded row stays so when the card above shows it, and the next row is folded', async () => {
  const card = { title: {}, lines: [], folded: [{ '备注:': 'FRemark' }] }
  const places = [1, 2].map(() => document.createElement('div'))
  // Rendering into the same element again updates the card already there, so its state outlives
  // the change of row unless the card handles it.
  const show = (rows: Row[]) =>
    rows.forEach((row, at) => render(h(ReportCard, { row, card, follow: () => {} }), places[at]!))
  const rows = ['甲', '乙', '丙'].map((FRemark) => ({ FRemark }))
  show(rows.slice(0, 2))
  places[1]!.querySelector('button')!.click()
  await nextTick()
  expect(places.map((place) => place.textContent)).toEqual(['展开全部', '备注:乙收起'])
  show(rows.slice(1))
  expect(places.map((place) => place.textContent)).toEqual(['备注:乙收起', '展开全部'])
})
