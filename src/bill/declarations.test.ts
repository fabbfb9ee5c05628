/*
 * Checks the declarations of bills in two ways. The first test breaks a working declaration in one
 * place at a time and expects `createBill` to refuse it. The second goes through the real entry
 * screens of all bill kinds, types into their headers and looks for the text in the save request
 * and for the column in the practice server's contract.
 */
import { expect, test, vi } from 'vitest'
import addAllot from '@/pages-bill/allot/add_allot'
import { transferRows } from '@/pages-bill/allot/lines'
import { transferredGoods } from '@/pages-bill/allot/transfer'
import { loadScreen } from '@/screens/registry'
import { contractOf } from '../../practice-server/contract'
import { createBill } from './bill'
import type { EntryScreen } from './entryScreen'
import { goods } from './goods'
import { need, remark } from './header/fields'
import { handler } from './header/staff'
import { money, quantity } from './header/totals'
import { labelOf } from './header/values'
import { billKinds, type BillKind } from './kinds'
import { saveRequest } from './saveRequest'
import type { BillDeclaration } from './types'

// A promise that never settles: no request gets an answer, so none can change a bill during a
// test.
vi.mock('@/platform/http', () => ({ send: () => new Promise(() => {}) }))

const [kind] = addAllot.kinds
/**
 * The base of each case below; a slip replaces whole properties of it, such as the full list of
 * totals.
 */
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
  // `toThrow` looks for the text within the message, so the quotes around an id keep a longer id
  // from matching.
  expect(() => createBill(kind, { ...sound, ...slip })).toThrow(named)
})

test('what is typed into the header of any bill is saved, and comes back', async () => {
  // It doesn't show in a total.
  const typed = '0.001'
  // Collected rather than asserted one by one, so a failure lists all the fields concerned. Each
  // field is emptied again after its turn, or its text would make the next one look saved. The
  // final comparison is exact: a further exception fails, and so does one that no longer occurs.
  const slips: string[] = []
  for (const kind of Object.values<BillKind>(billKinds)) {
    const bill = createBill(kind, ((await loadScreen(kind.entry)) as EntryScreen).declare(kind))
    const { texts } = bill.data
    for (const field of bill.declared.header) {
      if (field.as !== 'text' && field.as !== 'amount') continue
      texts[field.id] = typed
      const isSaved = JSON.stringify(saveRequest(bill, {}).list[0]).includes(typed)
      texts[field.id] = ''
      const comesBack = contractOf(bill.declared.load.file)!.columns.has(String(field.from).toLowerCase())
      if (!isSaved || !comesBack) slips.push(`${kind.title}: ${labelOf(field, bill)}`)
    }
  }
  // It is only a note on the screen.
  expect(slips).toEqual(['客户订单: 门店', '客户订单2: 门店'])
})
