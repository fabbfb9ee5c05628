/*
 * Checks that a save waits for what is still being read into its screen, and what drops a read
 * that the user would look at next. Before each test the stack is restarted with a list and an
 * entry above it, and `lines` plays what the entry holds. `choose` starts a read that stays open
 * until the test settles it through `come` or `fail`, so it has to run before either is used.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { busyWith } from '@/components/dialogs'
import { noAnswer } from '@/utils/failure'
import { addLayer } from './layers'
import { onceAllIsRead, readIntoScreen, readToShow } from './reading'
import { back, open, restart } from './stack'

const later = () => new Promise((done) => setTimeout(done, 5))
const list = '/pages-devovi/sale/invoice_list'
const entry = '/pages-devovi/sale/add_invoice_list'

let lines: string[]
let come: (goods: string) => void
let fail: () => void
beforeEach(() => {
  restart(list)
  void open(entry)
  lines = ['typed']
})

/** Goods that the user has chosen. */
function choose(): Promise<unknown> {
  const reply = new Promise<string>((resolve, reject) => {
    come = resolve
    fail = () => reject(noAnswer())
  })
  return readIntoScreen('加载中', () => reply).then(
    (goods) => lines.push(goods),
    () => {},
  )
}

test('a save waits for what was chosen, and runs once however often it is tapped', async () => {
  void choose()
  const saved: string[][] = []
  const save = () => onceAllIsRead(() => saved.push([...lines]))
  void save()
  // The first save has masked the app by now, so `onceAllIsRead` returns at once instead of
  // queuing a second one.
  void save()
  await later()
  expect([saved, busyWith.value]).toEqual([[], '加载中...'])
  come('from the order')
  await vi.waitFor(() => expect([saved, busyWith.value]).toEqual([[['typed', 'from the order']], '']))
  // Nothing is being read any more, so the action runs before the first `await`, and the next line
  // sees two saves without waiting.
  void save()
  expect(saved).toHaveLength(2)
})

// The three cases stop the save at different points: the reply rejects, the wait itself is given
// up, or the reply comes but a layer has opened since the wait began.
test.each<[string, () => void]>([
  ['it fails', () => fail()],
  ['back gives it up', () => void back()],
  ['he is asked something', () => (addLayer(() => {}), come('goods'))],
])('nothing is saved when %s', async (_, happens) => {
  void choose()
  let saved = false
  void onceAllIsRead(() => (saved = true))
  happens()
  await later()
  expect(saved).toBe(false)
})

test.each<[string, boolean, () => void]>([
  ['a keypad makes way', true, () => {}],
  ['a sheet opens', false, () => addLayer(() => {})],
  ['another screen opens', false, () => void open(list)],
  ['he asks for another list', false, () => void readToShow('加载中', later).catch(() => {})],
  ['he saves', false, () => void onceAllIsRead(() => {})],
])('while a list loads, %s: it comes all the same: %s', async (_, comes, happens) => {
  // This layer is open before the read starts, so `watchLayers` has it in its snapshot, and its
  // closing doesn't count as covering the list.
  const keypadCloses = addLayer(() => {})
  const read = readToShow('加载中', later).then(
    () => true,
    () => false,
  )
  keypadCloses()
  happens()
  expect(await read).toBe(comes)
})
