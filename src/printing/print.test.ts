/*
 * Runs `printBill` against the real link and page layout, with only the Bluetooth platform, the
 * dialogs' questions and the sheets replaced. Each case sets the chosen printer and the ticked
 * fields in the shared stores, prints, and then judges the bytes that reached `write` and what the
 * user was told. The link is one module-wide object, so a connection may outlive a case, while the
 * stores are set anew before each.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { alert, ask, busyWith, toast } from '@/components/dialogs'
import { openSheet } from '@/components/sheets'
import { bluetooth } from '@/platform/bluetooth'
import { globalData } from '@/store/login'
import { usePrint } from '@/store/print'
import { printBill } from './print'
import type { PrintSource } from './types'

// The service must offer both `write` and `notify`, or the link finds nothing to print to. As
// `write` confirms each piece, no pause between pieces is needed.
vi.mock('@/platform/bluetooth', () => {
  const done = () => Promise.resolve()
  const characteristics = [{ uuid: 'w', properties: { write: true, notify: true } }]
  const services = () => Promise.resolve([{ uuid: 's', characteristics }])
  return {
    BluetoothFault: Error,
    bluetooth: { open: done, connect: done, disconnect: done, services, write: vi.fn(done), onDisconnect: () => {} },
  }
})
// The rest stays real, so `busyWith` shows whether the loading mask is up.
vi.mock('@/components/dialogs', async (original) => ({
  ...(await original<object>()),
  alert: vi.fn(),
  ask: vi.fn(),
  toast: vi.fn(),
}))
vi.mock('@/components/sheets', () => ({ openSheet: vi.fn() }))

const write = vi.mocked(bluetooth.write)
const failing = () => {
  throw new Error('坏了')
}

beforeEach(() => {
  vi.clearAllMocks()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  usePrint().initPrintList()
  globalData.bleDevice = { deviceId: 'p' }
})

const print = (source: Partial<PrintSource> & { kind: string }, saved = true) =>
  printBill({ saved, source: () => ({ values: {}, rows: () => [], ...source }) })

// A refusal makes the link forget the printer only where the kind's builder has no `columns`,
// hence the differing last values.
it.each<[string, Partial<PrintSource> & { kind: string }, string, boolean]>([
  ['goods bill that fails', { kind: 'FHD1', rows: failing }, '打印错误', false],
  ['finance bill that fails', { kind: 'SKD', rows: failing }, '打印错误', true],
  ['shipment with other totals than stored', { kind: 'FHD1', totalsAgree: () => false }, '打印失败', false],
])('a %s is refused', async (_, source, title, keepsPrinter) => {
  usePrint().printSelectList.SKD = ['serial']
  await print(source)
  expect(alert).toHaveBeenCalledWith(expect.anything(), { title })
  expect(write).not.toHaveBeenCalled()
  expect(globalData.bleDevice.deviceId).toBe(keepsPrinter ? 'p' : undefined)
  expect(busyWith.value).toBe('')
})

it('prints what is saved, and again with one tap after the printer failed', async () => {
  await print({ kind: 'DBD1' }, false)
  expect(write).not.toHaveBeenCalled()
  write.mockRejectedValueOnce(new Error('当前连接已断开'))
  // The question must come after the mask is gone; `attempt` therefore returns it as a function
  // instead of asking itself.
  vi.mocked(ask).mockImplementationOnce(async () => {
    expect(busyWith.value).toBe('')
    return true
  })
  // Differing totals stop only kinds of the style "sales", so this one prints.
  await print({ kind: 'DBD1', totalsAgree: () => false })
  expect(toast).toHaveBeenCalledWith('打印成功', 'success')
  // The first call is the rejected piece, which ended that attempt; the second is the opening
  // piece of the retry.
  const [, again] = write.mock.calls
  expect(new TextDecoder('gbk').decode(again![1])).toContain('调拨单')
})

it('waits for the balance, and asks before it prints without one', async () => {
  const values: PrintSource['values'] = { FinalArrears: '—' }
  const late = { keys: ['FinalArrears'], arrive: vi.fn(() => Promise.resolve(false)) }
  const printed = () => write.mock.calls.map(([, bytes]) => new TextDecoder('gbk').decode(bytes)).join('')
  await print({ kind: 'SKD', values, late })
  expect(late.arrive).not.toHaveBeenCalled()

  write.mockClear()
  usePrint().printSelectList.SKD = ['FinalArrears']
  vi.mocked(ask).mockResolvedValueOnce(false)
  await print({ kind: 'SKD', values, late })
  expect(write).not.toHaveBeenCalled()
  vi.mocked(ask).mockResolvedValueOnce(true)
  await print({ kind: 'SKD', values, late })
  expect(printed()).toContain('期末欠款: —')

  write.mockClear()
  // The balance changes in place while the print waits. It is printed because `source` is called
  // again afterwards: 8548 instead of the dash.
  late.arrive.mockImplementationOnce(async () => {
    expect(busyWith.value).toBe('打印中...')
    values.FinalArrears = 8548
    return true
  })
  await print({ kind: 'SKD', values, late })
  expect(printed()).toContain('期末欠款: 8548')
})

it('lets the user leave it at a failed print', async () => {
  write.mockRejectedValueOnce(new Error('当前连接已断开'))
  vi.mocked(ask).mockResolvedValueOnce(false)
  await print({ kind: 'DBD1' })
  expect(write).toHaveBeenCalledOnce()
  expect(openSheet).not.toHaveBeenCalled()
})

it('asks for another printer with the tap after one was out of reach', async () => {
  // An id other than "p" forces a new connection even if an earlier case left one open.
  globalData.bleDevice = { deviceId: 'far' }
  // One rejection suffices only where `connectTries` has a single entry; a second try would
  // succeed.
  vi.spyOn(bluetooth, 'connect').mockRejectedValueOnce(new Error('out of range'))
  await print({ kind: 'DBD1' })
  expect(toast).toHaveBeenCalledWith('链接失败')
  expect(ask).not.toHaveBeenCalled()
  await print({ kind: 'DBD1' })
  expect(openSheet).toHaveBeenCalledOnce()
})
