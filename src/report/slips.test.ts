/*
 * Checks that `refuseSlips` lets a sound declaration pass and names the slip in each spoilt one.
 */
import { expect, test } from 'vitest'
import { billNumber, styles } from './filters'
import { refuseSlips } from './slips'
import type { TableReport } from './types'

const sound: TableReport = {
  title: '明细',
  module: '1',
  table: 'details',
  source: { rows: 'Rep.sql', type: 'IPHONE_Comm' },
  filters: [billNumber(), styles()],
  bar: [['单号', '款号']],
  columns: [{ field: 'FCode', label: '单号' }, 'sizes'],
  frozen: ['FCode'],
  settingsFirst: ['FCode'],
  season: '款号',
}

test('a sound declaration passes', () => expect(() => refuseSlips(sound)).not.toThrow())

// Each case replaces whole fields of `sound`, so a changed `bar` must still list the other filters
// or it would add slips of its own. The last case fails because `season` is set while no table is
// left.
test.each<[Partial<TableReport>, string]>([
  [{ bar: [['单号', '款号'], ['客户']] }, 'bar names no filter 客户'],
  [{ bar: [['款号']] }, "bar doesn't show the filter 单号"],
  [{ bar: [['单号', '款号'], ['单号']] }, 'bar shows 单号 twice'],
  [{ filters: [billNumber(), styles(), styles('FName')] }, 'two filters are called 款号'],
  [{ frozen: ['Fcode'] }, 'frozen names no column Fcode'],
  [{ settingsFirst: ['sizes'] }, 'settingsFirst names no column sizes'],
  [{ season: '季节' }, 'season names no filter 季节'],
  [{ table: undefined }, 'what the user sets needs a table to be kept for'],
])('a slip is refused (%#)', (slip, told) => {
  // A text given to `toThrow` needs only to be contained in the message.
  expect(() => refuseSlips({ ...sound, ...slip })).toThrow(`明细: ${told}`)
})
