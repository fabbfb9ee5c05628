import { expect, it } from 'vitest'
import { listed } from './devices'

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
  expect(listed(devices, typed).map(({ deviceId }) => deviceId)).toEqual(ids)
})
