/*
 * Checks that sortedInPrint puts plain rows and styles into the same order for each sort mode, and
 * leaves them alone without one.
 */
import { expect, test } from 'vitest'
import type { BillLines } from '@/bill/lines'
import type { Bill } from '@/bill/types'
import type { PrintSettings } from '@/printing/types'
import { sortedInPrint } from './sortedInPrint'

/**
 * Neither codes nor names are in order here, so an unsorted result can't pass for a sorted one.
 */
const rows = [
  { modelCode: 'B', modelName: 'x' },
  { modelCode: 'C', modelName: 'z' },
  { modelCode: 'A', modelName: 'y' },
]
const printed: BillLines['printed'] = {
  rows: () => rows,
  styles: () => rows.map((row) => ({ sizes: [], rows: [{ row, bySize: {} }] })),
}

// Names descending run z, y, x, which are the codes C, A, B.
test.each([
  [undefined, 'BCA'],
  ['modelCodeASC', 'ABC'],
  ['modelNameDESC', 'CAB'],
])('under %s the styles are printed as %s, with sizes as columns or without', (modelSortMode, order) => {
  const settings = { modelSortMode } as PrintSettings
  const { rows, styles } = sortedInPrint(() => ({ printed }) as BillLines)({} as Bill).printed
  const codes = [rows(settings), styles!(settings).map((style) => style.rows[0]!.row)]
  expect(codes.map((all) => all.map(({ modelCode }) => modelCode).join(''))).toEqual([order, order])
})
