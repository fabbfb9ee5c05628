import { expect, test } from 'vitest'
import { headedPage } from './groups'

// Capitals are subtotals: B stands last on its page, and its group fills the next two.
const pages = ['Aaa', 'aaB', 'bbb', 'bbb', 'Ccc', '']

test.each([
  [0, 'Aaa', [0]],
  [1, 'Aaa', [1, 0]],
  [2, 'Bbbb', [2, 1]],
  [3, 'Bbbb', [3, 2, 1]],
  [4, 'Ccc', [4]],
  [5, '', [5]],
])('page %i shows %s', async (index, shown, asked) => {
  const read: number[] = []
  const page = await headedPage(index, async (at) => {
    read.push(at)
    return { rows: [...pages[at]!].map((name) => ({ name, FRow: Number(name < 'a') })), count: 15 }
  })
  expect([page.rows.map(({ name }) => name).join(''), page.count, read]).toEqual([shown, 15, asked])
})
