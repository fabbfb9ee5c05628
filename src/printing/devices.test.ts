/*
 * Checks which devices are listed, how messages build up that list and how often Android may
 * search. The phone is mocked as Android, since start keeps the pace only there.
 */
import { expect, it, vi } from 'vitest'
import type { BleCentral, Device } from '@/platform/bluetooth'
import { createSearch, nearbyDevices, withDevice } from './devices'

vi.mock('@/platform/phone', () => ({ system: 'android' }))

/**
 * A strength of -95 is already too weak, while -94 passes. An empty name hides a device, but a
 * missing one doesn't.
 */
const devices = [
  { deviceId: '01', name: 'Printer-A', RSSI: -60 },
  { deviceId: '02', name: 'far', RSSI: -95 },
  { deviceId: '03', name: '', RSSI: -60 },
  { deviceId: 'A4', RSSI: -94 },
]

it.each([
  ['', ['01', 'A4']],
  ['A', ['01', 'A4']],
  ['printer', []],
])('lists devices near enough that hold "%s"', (typed, ids) => {
  expect(nearbyDevices(devices, typed).map(({ deviceId }) => deviceId)).toEqual(ids)
})

it('lists a device from its first near message on, and its name once that comes', () => {
  // The last message is weak but still brings the name, because a listed device isn't measured
  // again.
  const messages: Device[] = [
    { deviceId: '01', name: '', RSSI: -60 },
    { deviceId: '02', RSSI: -95 },
    { deviceId: '03', RSSI: -60 },
    { deviceId: '02', RSSI: -94 },
    { deviceId: '03', name: 'Printer', RSSI: -99 },
  ]
  const devices = messages.reduce(withDevice, [])
  expect(nearbyDevices(devices, '').map(({ deviceId, name }) => [deviceId, name])).toEqual([
    ['03', 'Printer'],
    ['02', undefined],
  ])
  // toBe demands the very same array, not just an equal one.
  expect(messages.reduce(withDevice, devices)).toBe(devices)
})

it('tells when Android would search without finding anything', async () => {
  vi.useFakeTimers()
  vi.spyOn(console, 'log').mockImplementation(() => {})
  const scan = vi.fn(async (tell: (device: Device) => void) => {
    tell(devices[0]!)
    return async () => {}
  })
  const central: Partial<BleCentral> = { open: async () => {}, locationOn: async () => true, scan }
  const search = createSearch(central as BleCentral)
  const once = () => search.start(async () => {}).finally(search.stop)
  // These searches begin at 0, 2, 4, 6 and 8 seconds.
  for (let i = 0; i < 5; i++) {
    await once()
    vi.advanceTimersByTime(2000)
  }
  // At 10 seconds the first search is 20 short of leaving the period of 30. The refusal comes
  // before the list is emptied, so the last devices stay.
  await expect(once()).rejects.toThrow('搜索太频繁，请20秒后再搜索')
  expect(search.state).toEqual({ searching: false, devices: [devices[0]] })
  vi.advanceTimersByTime(20_000)
  await once()
  expect(scan).toHaveBeenCalledTimes(6)
})
