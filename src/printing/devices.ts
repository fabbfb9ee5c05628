import type { Device } from '@/platform/bluetooth'

const weakest = -95

/** Devices near enough to print, whose name or id holds the typed text. */
export const listed = (devices: readonly Device[], typed: string): Device[] =>
  devices.filter(
    ({ deviceId, name, RSSI }) =>
      RSSI > weakest && name !== '' && (!typed || deviceId.includes(typed) || Boolean(name?.includes(typed))),
  )
