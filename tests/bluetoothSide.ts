import { setTimeout as pause } from 'node:timers/promises'
import type { System } from './nativeSide'

interface Options {
  deviceId: string
  timeout: number
  allowDuplicates: boolean
  value: string
}

/** The kinds of printers that shops have: many take only writes that they don't answer. */
const printers = new Map([
  ['66:22:00:00:00:01', { name: '仓库打印机', write: true }],
  ['66:22:00:00:00:02', { name: '档口打印机', write: false }],
])

/** The most that one write carries: a longer one is refused or, where nothing is answered, cut. */
const room = 120

/** Plays a phone's Bluetooth with two printers around, as the plugin's native sources have it. */
export function bluetoothSide(system: System, tell: (event: string, data?: object) => Promise<void>) {
  const ios = system === 'ios'
  const paper: number[] = []
  /** How often the phone's Bluetooth was begun anew: an iPhone then forgets all that was found and connected. */
  let begun = 0
  const found = new Map<string, number>()
  const tried = new Set<string>()
  let scanning = false
  let connected = ''
  let on = true
  /** Bluetooth went off under the connection. An Android phone doesn't report that, and goes on to call it connected. */
  let dead = false
  /** Unanswered writes on their way; a phone drops what doesn't fit, and what is left when the connection ends. */
  let leaving: Buffer[] = []

  const ready = () => {
    if (!begun) throw new Error('Bluetooth LE not initialized.')
  }
  const printer = ({ deviceId }: Options) => {
    ready()
    if (deviceId !== connected) throw new Error('Not connected to device.')
    return printers.get(deviceId)!
  }
  const written = ({ value }: Options) => {
    if (dead) throw new Error('Writing characteristic failed.')
    return Buffer.from(value, 'hex')
  }

  /** A device's name comes with its second message. */
  async function advertise(allowDuplicates: boolean): Promise<void> {
    await pause(100)
    for (const [deviceId, { name }] of printers) {
      if (!scanning || (ios && deviceId === connected)) continue
      found.set(deviceId, begun)
      await tell('onScanResult', { device: { deviceId }, rssi: -60 })
      if (allowDuplicates) await tell('onScanResult', { device: { deviceId, name }, localName: name, rssi: -62 })
    }
  }

  async function end({ deviceId }: Options): Promise<void> {
    if (deviceId !== connected) return
    if (dead) {
      await pause(5000)
      throw new Error('Disconnection timeout.')
    }
    connected = ''
    leaving = []
    await tell(`disconnected|${deviceId}`)
  }

  const plugin = {
    openAppSettings: () => ({}),
    initialize() {
      begun++
      if (ios) connected = ''
    },
    isEnabled() {
      ready()
      return { value: on }
    },
    startEnabledNotifications: ready,
    isLocationEnabled() {
      if (ios) throw new Error('isLocationEnabled is not available on iOS.')
      return { value: true }
    },
    requestLEScan({ allowDuplicates }: Options) {
      ready()
      const already = ios && scanning
      scanning = !already
      if (already) throw new Error('Already scanning. Stopping now.')
      void advertise(allowDuplicates)
    },
    stopLEScan: () => void (scanning = false),
    async connect({ deviceId, timeout }: Options) {
      ready()
      if (!ios && deviceId === connected) return
      if (ios && !found.has(deviceId)) throw new Error('Device not found.')
      if (ios && found.get(deviceId) !== begun) {
        await pause(timeout)
        throw new Error('Connection timeout')
      }
      if (!ios && !tried.has(deviceId)) {
        tried.add(deviceId)
        await tell(`disconnected|${deviceId}`)
        throw new Error('Connection failed with status 133 (GATT_ERROR).')
      }
      connected = deviceId
    },
    disconnect: end,
    getServices(options: Options) {
      const { write } = printer(options)
      const properties = { write, writeWithoutResponse: true, notify: false, indicate: false }
      const answers = { ...properties, write: false, writeWithoutResponse: false, notify: true }
      const characteristics = [
        { uuid: '0000ff01-0000-1000-8000-00805f9b34fb', properties: answers, descriptors: [] },
        { uuid: '0000ff02-0000-1000-8000-00805f9b34fb', properties, descriptors: [] },
      ]
      return { services: [{ uuid: '0000ff00-0000-1000-8000-00805f9b34fb', characteristics }] }
    },
    getMtu(options: Options) {
      printer(options)
      return { value: room + 3 }
    },
    async write(options: Options) {
      if (!printer(options).write) {
        await pause(ios ? 5000 : 20)
        throw new Error(ios ? 'Write timeout.' : 'Writing characteristic failed.')
      }
      const piece = written(options)
      if (piece.length > room) throw new Error('Writing characteristic failed.')
      await pause(20)
      paper.push(...piece)
    },
    async writeWithoutResponse(options: Options) {
      printer(options)
      if (leaving.length === 2) return
      const piece = written(options).subarray(0, room)
      leaving.push(piece)
      void pause(60).then(() => {
        if (!leaving.includes(piece)) return
        leaving.splice(leaving.indexOf(piece), 1)
        paper.push(...piece)
      })
    },
  }

  /** Off and on again, as with the phone's own switch. Connections can still be ended for a moment. */
  async function restart(): Promise<void> {
    on = false
    await tell('onEnabledChanged', { value: on })
    await pause(200)
    if (ios) connected = ''
    else dead = connected !== ''
    on = true
    await tell('onEnabledChanged', { value: on })
  }

  return { plugin, paper, restart }
}
