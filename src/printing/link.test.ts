/*
 * Runs the link to a Bluetooth printer against a fake central and fake time. Each test gets a
 * fresh recorder and link, and starts with no chosen printer in `globalData.bleDevice`, the state
 * that link and tests share. The recorder logs calls, lets chosen ones fail or hang and can drop
 * the connection. Most work goes through `ended`, which lets pauses and time limits pass at once;
 * under fake timers they would otherwise never run out.
 */
import { nextTick } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { toast } from '@/components/dialogs'
import type { BleCentral, Service } from '@/platform/bluetooth'
import { globalData } from '@/store/login'
import { useSystemSetting } from '@/store/systemSetting'
import { createLink } from './link'

// Vitest runs the mocks ahead of the imports, so the link already sees Android when it loads.
vi.mock('@/platform/phone', () => ({ system: 'android', onPhone: false }))
vi.mock('@/components/dialogs', () => ({ toast: vi.fn() }))

const service = (uuid: string, ...properties: string[]): Service => ({
  uuid,
  characteristics: properties.map((name) => ({
    uuid: `${uuid} ${name}`,
    properties: { write: false, writeWithoutResponse: false, notify: false, indicate: false, [name]: true },
  })),
})

/** A printer that writes down what it is told; `fails` and `hangs` name calls that go wrong. */
function recorder() {
  const log: string[] = []
  const written: number[][] = []
  const fails = new Set<string>()
  const hangs = new Set<string>()
  let dropped: (deviceId: string) => void
  // Logs first, so a call that hangs or fails is in the log too. Clearing `hangs` doesn't free a
  // call that is already waiting.
  const call = async (name: string) => {
    log.push(name)
    if (hangs.has(name)) await new Promise(() => {})
    if (fails.has(name)) throw new Error(name)
  }
  const central: BleCentral = {
    open: async () => {},
    scan: async () => async () => {},
    connect: () => call('connect'),
    disconnect: () => call('disconnect'),
    services: async () => {
      await call('services')
      // Only c can both report and be written to. Taking the first writable characteristic, in a,
      // would fail the check in `write`.
      return [service('a', 'write'), service('b', 'notify'), service('c', 'indicate', 'write')]
    },
    write: async ({ characteristicId }, bytes) => {
      await call('write')
      expect(characteristicId).toBe('c write')
      written.push([...bytes])
    },
    onDisconnect: (listener) => (dropped = listener),
    locationOn: async () => true,
    openLocationSettings: async () => {},
  }
  return { central, log, written, fails, hangs, drop: () => dropped('p') }
}

const page = Uint8Array.from({ length: 400 }, (_, i) => i % 256)
const device = { deviceId: 'p', name: 'P', RSSI: -50 }

let phone: ReturnType<typeof recorder>
let link: ReturnType<typeof createLink>
beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  globalData.bleDevice = {}
  phone = recorder()
  link = createLink(phone.central)
})

/** Lets all timers run out and gives how the work ended. */
async function ended(work: Promise<unknown>): Promise<string> {
  // Both handlers are attached before the timers run, so a failure on the way isn't an unhandled
  // rejection.
  const end = work.then(
    () => 'done',
    (failure: Error) => failure.message,
  )
  await vi.runAllTimersAsync()
  return end
}
const print = () =>
  ended(
    link
      .ready()
      .then(() => link.send(page))
      .finally(link.finish),
  )

it('writes a page in pieces of 180 bytes with the pause between them', async () => {
  await ended(link.choose(device))
  const start = Date.now()
  expect(await print()).toBe('done')
  expect(phone.written.map((piece) => piece.length)).toEqual([180, 180, 40])
  expect(phone.written.flat()).toEqual([...page])
  // Three pieces have two pauses of 180 ms, with none after the last.
  expect(Date.now() - start).toBe(2 * 180)
})

// A lasting connection serves both prints, while a shared one is freed after each.
it.each([
  ['single', ['connect', 'services', 'write', 'write', 'write', 'write', 'write', 'write']],
  ['share', Array(2).fill(['connect', 'services', 'write', 'write', 'write', 'disconnect']).flat()],
] as const)('in the mode %s two prints connect as they should', async (mode, calls) => {
  useSystemSetting().bluetoothConnectMode = mode
  await ended(link.choose(device))
  await print()
  await print()
  expect(phone.log).toEqual(calls)
})

it.each([
  ['services', 'fails', '获取服务失败'],
  ['write', 'fails', 'write'],
  ['write', 'hangs', '当前连接已断开'],
] as const)('a %s that %s ends, frees the printer and can be tried again', async (name, how, message) => {
  // Set without `choose`, so the print itself has to connect.
  globalData.bleDevice = { deviceId: 'p' }
  phone[how].add(name)
  expect(await print()).toBe(message)
  expect(phone.log.at(-1)).toBe('disconnect')
  phone[how].clear()
  phone.written.length = 0
  expect(await print()).toBe('done')
  expect(phone.written.flat()).toEqual([...page])
})

it.each(['fails', 'hangs'] as const)('a device whose connect %s is not the chosen printer', async (how) => {
  await ended(link.choose(device))
  phone[how].add('connect')
  expect(await ended(link.choose({ ...device, deviceId: 'earphones' }))).toBe('链接失败')
  expect(phone.log.at(-1)).toBe('disconnect')
  expect(globalData.bleDevice).toEqual({})
})

it('chooses the printer tapped last, however long the one before takes to let go', async () => {
  await ended(link.choose(device))
  phone.hangs.add('disconnect')
  const first = ended(link.choose({ ...device, deviceId: 'q' }))
  await ended(link.choose({ ...device, deviceId: 'r' }))
  // The overtaken choice of q must not replace r when it ends.
  await first
  expect(link.chosen()).toBe('r')
})

it('leaves Android two seconds before it asks a lasting connection for its services', async () => {
  void link.choose(device)
  await vi.advanceTimersByTimeAsync(1999)
  expect(phone.log).toEqual(['connect'])
  await vi.advanceTimersByTimeAsync(1)
  expect(phone.log).toEqual(['connect', 'services'])
})

it('waits for a printer that shows its services late, as long as the connection stands', async () => {
  const { services } = phone.central
  const read = vi.spyOn(phone.central, 'services')
  // The call being answered is already counted, so 299 answers are empty and the 300th has the
  // services.
  read.mockImplementation(async () => (read.mock.calls.length < 300 ? [] : services('p')))
  expect(await ended(link.choose(device))).toBe('done')

  // The reset also clears the count, so the limit of 10 reads applies to this second choice alone.
  read.mockReset().mockResolvedValue([])
  setTimeout(phone.drop, 5000)
  expect(await ended(link.choose(device))).toBe('当前连接已断开')
  expect(read.mock.calls.length).toBeLessThan(10)
})

it('restores a broken connection three times after each choice, then forgets the printer', async () => {
  // The log runs on over both rounds: one connect by choice and three restorings make 4, then 8.
  // Prints that succeed in between don't renew the three, and the fourth drop empties the choice.
  for (const connects of [4, 8]) {
    await ended(link.choose(device))
    for (let i = 0; i < 4; i++) {
      expect(await print()).toBe('done')
      phone.drop()
      await vi.runAllTimersAsync()
    }
    expect(phone.log.filter((call) => call === 'connect')).toHaveLength(connects)
    expect(globalData.bleDevice).toEqual({})
  }
})

it('keeps the printer however often Bluetooth goes off', async () => {
  await ended(link.choose(device))
  const open = vi.spyOn(phone.central, 'open').mockRejectedValue(new Error('蓝牙未打开'))
  for (let i = 0; i < 5; i++) {
    phone.drop()
    await vi.runAllTimersAsync()
    expect(await print()).toBe('done')
  }
  // One for each drop and none for the prints. Five drops exceed the three restorings of a choice,
  // so those with Bluetooth off must not count.
  expect(open).toHaveBeenCalledTimes(5)
  phone.drop()
  phone.fails.add('connect')
  expect(await print()).toBe('蓝牙未打开')
  expect(link.chosen()).toBe('p')
})

it.each([
  ['is told and forgets the printer', 'p', undefined, [['链接失败']]],
  ['leaves a printer alone that was chosen meanwhile', 'q', 'q', []],
])('a failed restoring %s', async (_, meanwhile, chosen, toasts) => {
  await ended(link.choose(device))
  phone.hangs.add('connect')
  phone.drop()
  await vi.advanceTimersByTimeAsync(1000)
  // Set before the hanging restoring runs out. With the same id its failure concerns the chosen
  // printer; with q it must change nothing and show no toast.
  globalData.bleDevice = { deviceId: meanwhile }
  await vi.runAllTimersAsync()
  expect(link.chosen()).toBe(chosen)
  expect(vi.mocked(toast).mock.calls).toEqual(toasts)
})

it('lets go of the printer when the choice is emptied', async () => {
  await ended(link.choose(device))
  globalData.bleDevice = {}
  // Gives Vue's watchers their turn, as only the shared state was changed and no method of the
  // link was called.
  await nextTick()
  expect(phone.log.at(-1)).toBe('disconnect')
  expect(await print()).toBe('链接失败')
})
