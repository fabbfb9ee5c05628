/*
 * Runs `download` and `send` against a stubbed `fetch` and a fake clock, so minutes of waiting
 * pass at once. Each test puts in its own stub before it makes a request.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { download } from './files'
import { send } from './http'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

it('waits for a download as long as data flows, and for a silent line no longer than a minute', async () => {
  let line: ReadableStreamDefaultController<Uint8Array> | undefined
  vi.stubGlobal('fetch', () => Promise.resolve(new Response(new ReadableStream({ start: (one) => void (line = one) }))))
  const outcome = download('https://erp.example/image/a.pdf').then(
    ({ size }) => size,
    (failure: unknown) => String(failure),
  )
  // Gaps of 59 seconds stay under the limit of 60, which each piece starts anew. Ten pieces of 3
  // bytes make the 30 expected.
  for (let minute = 0; minute < 10; minute++) {
    await vi.advanceTimersByTimeAsync(59_000)
    line!.enqueue(new Uint8Array(3))
  }
  line!.close()
  expect(await outcome).toBe(30)

  const silent = download('https://erp.example/image/a.pdf').catch(String)
  await vi.advanceTimersByTimeAsync(60_000)
  expect(await silent).toBe('Error: timeout')
})

it('loads nothing for a share that was given up while its document was made', async () => {
  // The stub rejects with the signal's state, so `true` means it was aborted before `fetch` was
  // called.
  vi.stubGlobal('fetch', (_: string, { signal }: RequestInit) => Promise.reject(new Error(String(signal!.aborted))))
  expect(await download('https://share.example/a.pdf', AbortSignal.abort()).catch(String)).toBe('Error: true')
})

it('gives an upload time by its size', async () => {
  vi.stubGlobal('fetch', () => new Promise((done) => setTimeout(done, 10 * 60_000, new Response('{"file":"a"}'))))
  const outcomeOf = (size: number) => {
    const body = new FormData()
    body.append('filedata', new File([new Uint8Array(size)], 'a.pdf'))
    return send({ url: 'https://erp.example/upload', method: 'POST', body }).then(({ data }) => data, String)
  }
  // At 10 bytes per millisecond the large file gets 25 minutes on top of the usual one, the small
  // file 0.1 seconds. The answer takes 10 minutes.
  const outcomes = Promise.all([outcomeOf(15_000_000), outcomeOf(1000)])
  await vi.advanceTimersByTimeAsync(10 * 60_000)
  expect(await outcomes).toEqual([{ file: 'a' }, 'Error: timeout'])
})
