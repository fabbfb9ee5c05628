import { reactive } from 'vue'
import type { BleCentral, Device } from '@/platform/bluetooth'
import { system } from '@/platform/phone'

const weakest = -95

/** Android lets an app begin five searches in half a minute. A sixth one finds nothing, without an error. */
const searches = 5
const searchPeriod = 30_000

/** Devices near enough to print, whose name or id holds the typed text. */
export const nearbyDevices = (devices: readonly Device[], typed: string): Device[] =>
  devices.filter(
    ({ deviceId, name, RSSI }) =>
      RSSI > weakest && name !== '' && (!typed || deviceId.includes(typed) || Boolean(name?.includes(typed))),
  )

/**
 * The list of devices after one more message of a device. Its name often comes only with a later message. If the user
 * would see no change, the same list is returned.
 */
export function withDevice(devices: Device[], device: Device): Device[] {
  const known = devices.find(({ deviceId }) => deviceId === device.deviceId)
  if (!known) return nearbyDevices([device], '').length ? [...devices, device] : devices
  if (known.name || !device.name) return devices
  return devices.map((other) => (other === known ? { ...known, name: device.name } : other))
}

/** The search for printers around. */
export function createSearch(central: BleCentral) {
  const state = reactive({ devices: [] as Device[], searching: false })
  const begun: number[] = []
  let stopScan: (() => Promise<void>) | undefined

  /** On Android nothing is found while the location service is off: `tellLocation` asks the user for it. */
  async function start(tellLocation: () => Promise<void>): Promise<void> {
    if (state.searching) return
    state.searching = true
    try {
      await central.open()
      if (system === 'android') {
        if (!(await central.locationOn())) {
          await tellLocation()
          if (!(await central.locationOn())) {
            state.searching = false
            return await central.openLocationSettings()
          }
        }
        keepPace()
      }
      state.devices = []
      const stopThis = await central.scan((device) => (state.devices = withDevice(state.devices, device)))
      if (system === 'web') state.searching = false
      else if (state.searching) stopScan = stopThis
      else await stopThis()
    } catch (failure) {
      console.log('扫描错误: ', failure)
      state.searching = false
      throw failure
    }
  }

  function keepPace(): void {
    const wait = (begun.at(-searches) ?? -Infinity) + searchPeriod - performance.now()
    if (wait > 0) throw new Error(`搜索太频繁，请${Math.ceil(wait / 1000)}秒后再搜索`)
    begun.push(performance.now())
  }

  async function stop(): Promise<void> {
    state.searching = false
    const stopThis = stopScan
    stopScan = undefined
    await stopThis?.().catch((failure: unknown) => console.error('printer', failure))
  }

  return { state, start, stop }
}
