import { expect, test, vi } from 'vitest'
import addAllot from '@/pages-bill/allot/add_allot'
import { transferRows } from '@/pages-bill/allot/lines'
import { transferredGoods } from '@/pages-bill/allot/transfer'
import { createBill } from './bill'
import { goods } from './goods'
import { need, remark } from './header/fields'
import { handler } from './header/staff'
import { money, quantity } from './header/totals'
import type { BillDeclaration } from './types'

vi.mock('@/platform/http', () => ({ send: () => new Promise(() => {}) }))

const [kind] = addAllot.kinds
const sound = addAllot.declare(kind)
const pieces = { ...quantity, id: 'pieces' }
const rows = { ...transferredGoods, spec: transferRows, lines: { file: '' }, tables: { rows: '' } }

test.each<[string, Partial<BillDeclaration>, string]>([
  ['a column of a field that the header lacks', { columns: { FHandlerKey: { onceChosen: handler } } }, '"handler"'],
  ['a check of one', { checks: [need(handler, '')] }, '"handler"'],
  ['lines that carry one', { lines: goods({ ...rows, onEveryLine: { FOrganKey: handler } }) }, '"handler"'],
  ['two fields of one id', { header: [...sound.header, remark] }, '"remark"'],
  ['a total that is shown and not declared', { totals: [quantity] }, '"money"'],
  ['a total that the lines don’t give', { totals: [quantity, money, pieces] }, '"pieces"'],
  ['an order of change sets that forgets one', { saves: ['header', 'state', 'cells', 'styles', 'log'] }, 'sizes'],
])('%s fails when the screen opens', (_, slip, named) => {
  expect(() => createBill(kind, { ...sound, ...slip })).toThrow(named)
})
