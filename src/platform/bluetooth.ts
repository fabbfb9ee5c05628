import type { BleClientInterface } from '@capacitor-community/bluetooth-le'
import { system } from './phone'

export interface Device {
  deviceId: string
  name?: string
  /** Signal strength in dBm. */
  RSSI: number
}

interface Characteristic {
  uuid: string
  properties: { write: boolean; writeWithoutResponse: boolean; notify: boolean; indicate: boolean }
}

export interface Service {
  uuid: string
  characteristics: Characteristic[]
}

export interface Target {
  deviceId: string
  serviceId: string
  characteristicId: string
  /** The printer doesn't confirm that it has taken a piece. */
  silent: boolean
}

/** The phone's Bluetooth. All of these fail with a `BluetoothFault`. */
export interface BleCentral {
  open(): Promise<void>
  /** Calls `heard` for each message of each device nearby. Resolves with a function that stops the scan. */
  scan(heard: (device: Device) => void): Promise<() => Promise<void>>
  connect(deviceId: string, timeout: number): Promise<void>
  disconnect(deviceId: string): Promise<void>
  services(deviceId: string): Promise<Service[]>
  write(to: Target, bytes: Uint8Array): Promise<void>
  onDisconnect(listener: (deviceId: string) => void): void
  /** Android finds no device while the location service is off. */
  locationOn(): Promise<boolean>
  openLocationSettings(): Promise<void>
}

const messages: Record<number, string> = {
  10000: '未初始化蓝牙模块',
  10001: '蓝牙未打开',
  10002: '没有找到指定设备',
  10003: '连接失败',
  10004: '没有找到指定服务',
  10005: '没有找到指定特征值',
  10006: '当前连接已断开',
  10007: '当前特征值不支持此操作',
  10008: '系统上报异常',
  10009: '系统版本低于 4.3 不支持BLE',
}

export class BluetoothFault extends Error {
  constructor(
    readonly errCode: number,
    message = messages[errCode] ?? String(errCode),
  ) {
    super(message)
  }
}

/** The services that receipt printers offer. A browser lets a page use only those that it names beforehand. */
const printerServices = [
  ...['18f0', 'ff00', 'ffe0', 'fff0', 'ae30', 'fee7'].map((short) => `0000${short}-0000-1000-8000-00805f9b34fb`),
  '49535343-fe7d-4ae5-8fa9-9fafd205e455',
  'e7810a71-73ae-499d-8c15-faa9aef0c3f2',
]

const client = async (): Promise<BleClientInterface> => (await import('@capacitor-community/bluetooth-le')).BleClient

/** Runs one call of the phone's Bluetooth. Any failure becomes a `BluetoothFault` with this code. */
async function call<T>(errCode: number, work: (ble: BleClientInterface) => Promise<T>): Promise<T> {
  try {
    return await work(await client())
  } catch (failure) {
    console.error('bluetooth', errCode, failure)
    throw new BluetoothFault(errCode)
  }
}

const listeners: ((deviceId: string) => void)[] = []
const connected = new Set<string>()

/** Bluetooth is only started once. A second start makes an iPhone end its connections and forget the devices found. */
let begun: Promise<void> | undefined

function begin(ble: BleClientInterface): Promise<void> {
  begun ??= ble
    .initialize({ androidNeverForLocation: true })
    .then(() => ble.startEnabledNotifications(() => void endConnections()))
    .catch((failure: unknown) => {
      begun = undefined
      console.error('bluetooth', failure)
      throw refusal(String(failure))
    })
  return begun
}

/**
 * Ends all connections when Bluetooth is switched off or on. They are broken then, but many Android phones don't report
 * that and would go on to call them connected.
 */
async function endConnections(): Promise<void> {
  const { BluetoothLe } = await import('@capacitor-community/bluetooth-le')
  for (const deviceId of connected) {
    // Straight through the plugin, because its client would queue this behind a write, and then it is too late.
    BluetoothLe.disconnect({ deviceId }).catch((failure: unknown) => console.error('bluetooth', failure))
    ended(deviceId)
  }
}

export const bluetooth: BleCentral = {
  async open() {
    const ble = await client()
    await begin(ble)
    if (!(await ble.isEnabled())) throw new BluetoothFault(10001)
  },

  async scan(heard) {
    if (system === 'web') {
      const device = await (await client()).requestDevice({ optionalServices: printerServices }).catch(() => undefined)
      if (device) heard({ ...device, RSSI: 0 })
      return async () => {}
    }
    await call(10008, (ble) =>
      ble.requestLEScan({ allowDuplicates: true }, ({ device: { deviceId, name }, localName, rssi = 0 }) =>
        heard({ deviceId, name: localName ?? name, RSSI: rssi }),
      ),
    )
    return () => call(10008, (ble) => ble.stopLEScan())
  },

  connect: (deviceId, timeout) =>
    call(10003, async (ble) => {
      await ble.connect(deviceId, ended, { timeout })
      connected.add(deviceId)
    }),

  /** Only if it is connected: Android takes five seconds to end a connection that never came about. */
  disconnect: async (deviceId) => {
    if (connected.has(deviceId)) await call(10006, (ble) => ble.disconnect(deviceId))
  },

  services: (deviceId) =>
    call(10004, async (ble) => {
      const known = await ble.getServices(deviceId)
      if (known.length || system === 'web') return known
      await ble.discoverServices(deviceId)
      return ble.getServices(deviceId)
    }),

  write: ({ deviceId, serviceId, characteristicId, silent }, bytes) =>
    call(10006, async (ble) => {
      // Each write has to fit into one packet: the rest would be cut off, and simple printers take no long writes.
      const room = system === 'web' ? bytes.length : Math.max(await ble.getMtu(deviceId), 23) - 3
      for (let at = 0; at < bytes.length; at += room) {
        const part = viewOf(bytes.subarray(at, at + room))
        await ble[silent ? 'writeWithoutResponse' : 'write'](deviceId, serviceId, characteristicId, part)
      }
    }),

  onDisconnect: (listener) => void listeners.push(listener),

  locationOn: () => call(10008, (ble) => ble.isLocationEnabled()),

  openLocationSettings: () => call(10008, (ble) => ble.openLocationSettings()),
}

function ended(deviceId: string): void {
  connected.delete(deviceId)
  for (const listener of listeners) listener(deviceId)
}

const viewOf = (bytes: Uint8Array) => new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength)

/** What the phone's settings call the permission; up to Android 11 it is that for the location. */
const permission = system === 'android' ? '“附近的设备”或“位置信息”' : '蓝牙'

function refusal(reason: string): BluetoothFault {
  if (/permission|denied/i.test(reason)) return new BluetoothFault(10000, `请在手机设置中允许本应用使用${permission}`)
  if (system === 'web') return new BluetoothFault(10000, '此浏览器不能使用蓝牙，请在手机应用中打印')
  return new BluetoothFault(/support/i.test(reason) ? 10009 : 10001)
}
