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
  properties: { write: boolean; notify: boolean; indicate: boolean }
}

export interface Service {
  uuid: string
  characteristics: Characteristic[]
}

export interface Target {
  deviceId: string
  serviceId: string
  characteristicId: string
}

/** The phone's side of Bluetooth; everything fails with a `BluetoothFault`. */
export interface BleCentral {
  open(): Promise<void>
  /** Tells all devices found so far at each new one; returns how to stop. */
  scan(found: (all: Device[]) => void): Promise<() => Promise<void>>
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

/** A browser lets a page use only the services it names beforehand: those that receipt printers offer. */
const printerServices = [
  ...['18f0', 'ff00', 'ffe0', 'fff0', 'ae30', 'fee7'].map((short) => `0000${short}-0000-1000-8000-00805f9b34fb`),
  '49535343-fe7d-4ae5-8fa9-9fafd205e455',
  'e7810a71-73ae-499d-8c15-faa9aef0c3f2',
]

const client = async (): Promise<BleClientInterface> => (await import('@capacitor-community/bluetooth-le')).BleClient

/** Runs one call of the phone's Bluetooth; whatever it fails with gets the code. */
async function call<T>(errCode: number, work: (ble: BleClientInterface) => Promise<T>): Promise<T> {
  try {
    return await work(await client())
  } catch (failure) {
    console.error('bluetooth', errCode, failure)
    throw new BluetoothFault(errCode)
  }
}

const listeners: ((deviceId: string) => void)[] = []

export const bluetooth: BleCentral = {
  async open() {
    const ble = await client()
    await ble.initialize({ androidNeverForLocation: true }).catch((failure: unknown) => {
      console.error('bluetooth', failure)
      throw refusal(String(failure))
    })
    if (!(await ble.isEnabled())) throw new BluetoothFault(10001)
  },

  async scan(found) {
    if (system === 'web') {
      const device = await (await client()).requestDevice({ optionalServices: printerServices }).catch(() => undefined)
      if (device) found([{ ...device, RSSI: 0 }])
      return async () => {}
    }
    const all = new Map<string, Device>()
    await call(10008, (ble) =>
      ble.requestLEScan({ allowDuplicates: false }, ({ device, localName, rssi = 0 }) => {
        all.set(device.deviceId, { deviceId: device.deviceId, name: localName ?? device.name, RSSI: rssi })
        found([...all.values()])
      }),
    )
    return () => call(10008, (ble) => ble.stopLEScan())
  },

  connect: (deviceId, timeout) =>
    call(10003, (ble) => ble.connect(deviceId, (id) => listeners.forEach((listener) => listener(id)), { timeout })),

  disconnect: (deviceId) => call(10006, (ble) => ble.disconnect(deviceId)),

  services: (deviceId) =>
    call(10004, async (ble) => {
      const known = await ble.getServices(deviceId)
      if (known.length || system === 'web') return known
      await ble.discoverServices(deviceId)
      return ble.getServices(deviceId)
    }),

  write: ({ deviceId, serviceId, characteristicId }, bytes) =>
    call(10006, (ble) =>
      ble.write(deviceId, serviceId, characteristicId, new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength)),
    ),

  onDisconnect: (listener) => void listeners.push(listener),

  locationOn: () => call(10008, (ble) => ble.isLocationEnabled()),

  openLocationSettings: () => call(10008, (ble) => ble.openLocationSettings()),
}

function refusal(reason: string): BluetoothFault {
  if (/permission|denied/i.test(reason)) return new BluetoothFault(10000, '请在手机设置中允许本应用使用蓝牙')
  if (system === 'web') return new BluetoothFault(10000, '此浏览器不能使用蓝牙，请在手机应用中打印')
  return new BluetoothFault(/not supported/i.test(reason) ? 10009 : 10001)
}
