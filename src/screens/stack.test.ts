/*
 * Checks how the screen stack hands on answers and what a press of back does, by driving it
 * without drawing any screen. Each test starts with `restart`, since the stack is shared by the
 * whole module. What back does depends on what is there: a running wait or question comes first,
 * then the uppermost layer, then the screen's own hooks, and only then is the screen closed.
 */
import { expect, test } from 'vitest'
import { ask, busyWith, loading, unlessGivenUp } from '@/components/dialogs'
import { addLayer } from './layers'
import { back, close, open, pressBack, reloadBelow, restart, screens, top } from './stack'

const list = '/pages-devovi/sale/invoice_list'
const entry = '/pages-devovi/sale/add_invoice_list'
const later = () => new Promise((done) => setTimeout(done, 10))

test('the opener alone hears the answer, and is shown after it', async () => {
  const heard: string[] = []
  restart(list)
  // No screen is drawn here, so `onDrawn` never runs this hook; only closing the entry above does.
  // `close` puts that off to a later task, by which time the promise callback of `open` has
  // already noted the answer.
  top()!.hooks.show.push(() => heard.push('shown'))
  void open(`${entry}?kind=1003`, { extra: { a: 1 } }).then((answer) => heard.push(`answered ${answer}`))
  expect(top()!.params).toEqual({ kind: '1003', extra: { a: 1 } })
  close(top(), 'XS-1')
  await later()
  expect(heard).toEqual(['answered XS-1', 'shown'])
})

test('back closes the sheet first, then asks the screen, then closes it', async () => {
  restart(list)
  void open(entry)
  let held = true
  top()!.hooks.back.push(() => held)
  // The layer takes itself off the list when back calls it. `gone` is assigned by then, as nothing
  // calls the arrow earlier.
  const gone = addLayer(() => gone())
  await back()
  // The layer is gone, so this press reaches the screen's hook, which returns true and keeps both
  // screens open.
  await back()
  expect(screens.value).toHaveLength(2)
  held = false
  await back()
  expect(screens.value).toHaveLength(1)
})

test('back waits for what is being written, gives up files on their way, and leaves the screen open', async () => {
  restart(list)
  void open(entry)
  // The expectation is attached before back is pressed, so that the rejection finds a handler as
  // soon as it comes.
  const sent = expect(unlessGivenUp('上传中...', () => new Promise(() => {}))).rejects.toMatchObject({
    isTold: true,
  })
  const written = loading('保存中...')
  await back()
  expect(busyWith.value).toBe('保存中...')
  written()
  await back()
  await sent
  expect([busyWith.value, screens.value.length]).toEqual(['', 2])
})

test('back that comes just too late to give up a wait does nothing else', async () => {
  restart(list)
  void open(entry)
  // The wait ends by itself after 310 ms. A press right then was meant for it, so `pressBack`
  // swallows it; after another 310 ms a press closes the entry as usual.
  await unlessGivenUp('加载中...', () => new Promise((done) => setTimeout(done, 310)))
  await pressBack()
  expect(screens.value).toHaveLength(2)
  await new Promise((done) => setTimeout(done, 310))
  await pressBack()
  expect(screens.value).toHaveLength(1)
})

test('back answers what a save asks before it gives anything up', async () => {
  restart(list)
  void open(entry)
  const asked = ask({ text: '继续保存？' })
  const done = loading('保存中...')
  await back()
  expect([await asked, busyWith.value]).toEqual([false, '保存中...'])
  done()
})

test('a save reloads the list below, and no other', () => {
  const reloaded: string[] = []
  restart(list)
  // The lowest screen has a reload hook too, so the test would notice if `reloadBelow` went
  // further than the second screen from the top.
  top()!.hooks.reload = () => reloaded.push('lowest')
  void open(list)
  top()!.hooks.reload = () => reloaded.push('below')
  void open(entry)
  reloadBelow()
  expect(reloaded).toEqual(['below'])
})
