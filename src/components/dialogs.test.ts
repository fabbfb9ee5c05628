/*
 * Checks that overlays in `waits` end separately and that messages queue up, with `topLayer`
 * standing for the back key.
 */
import { expect, test, vi } from 'vitest'
import { topLayer } from '@/screens/layers'
import { alert, ask, busyWith, loading, toast, waits, whileLoading } from './dialogs'

test('an overlay is ended by its owner only', async () => {
  const end = loading('保存中...')
  toast('客户地址读取失败')
  // This adds a newer wait and filters out just that one, so the first text shows again.
  await whileLoading('加载中', () => Promise.resolve())
  expect(busyWith.value).toBe('保存中...')
  end()
  expect(busyWith.value).toBe('')
})

test('a wait for a screen lets the user leave, and ends when he does', () => {
  const screen = new AbortController()
  loading('加载中...', screen.signal)
  // A wait with a signal has no mask, so `busyWith` stays empty.
  expect([busyWith.value, waits.value.length]).toEqual(['', 1])
  screen.abort()
  expect(waits.value).toEqual([])
})

test('messages wait in turn, answer no question, and say one thing once', async () => {
  const shows = (text: string) =>
    vi.waitFor(() => expect(document.querySelector('.van-dialog__message')?.textContent).toBe(text))
  const answer = ask({ text: '是否删除？' })
  // The second alert finds the first one queued and shares its answer, so closing one message
  // settles both.
  const read = Promise.all([alert('服务器异常'), alert('服务器异常')])
  await shows('是否删除？')
  document.querySelector<HTMLElement>('.van-dialog__confirm')!.click()
  expect(await answer).toBe(true)
  await shows('服务器异常')
  topLayer()!()
  await read
  expect(topLayer()).toBeUndefined()
})
