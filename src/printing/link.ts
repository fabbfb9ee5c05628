import { reactive, watch } from 'vue'
import { toast } from '@/components/dialogs'
import {
  BluetoothFault,
  bluetooth,
  type BleCentral,
  type Device,
  type Service,
  type Target,
} from '@/platform/bluetooth'
import { system } from '@/platform/phone'
import { globalData } from '@/store/login'
import { useSystemSetting } from '@/store/systemSetting'
import { createSearch } from './devices'

const chunk = 180
const connectTimeout = 10_000
/** On Android the first connection to a device often fails, so the time is shared by two tries. */
const connectTries = system === 'android' ? [4000, 6000] : [connectTimeout]
const writeTimeout = 10_000
/** Android knows the services of a fresh connection only after a while. */
const settlingPause = 2000
const serviceReads = 300
const serviceReadPause = 500
const reconnections = 3

/** The user has chosen another printer, or none, while this one was being connected. */
class NoLongerChosen extends Error {}

/**
 * The app's one way to its printer. In the mode "single" the connection stays open from the choice on; in the
 * mode "share" each print connects and disconnects, so that other phones can print too. The messages of its errors
 * are written for the user.
 */
export function createLink(central: BleCentral) {
  const search = createSearch(central)
  const state = reactive({ reconnecting: false })
  /** The open connection. */
  let target: Target | undefined
  /** The device whose connection broke last. */
  let lost: string | undefined
  /** How often the connection was restored since the printer was chosen. */
  let reconnected = 0
  let sending = false

  const android = system === 'android'
  const single = () => useSystemSetting().bluetoothConnectMode === 'single'
  const chosen = () => globalData.bleDevice.deviceId

  /** Remembers the printer. In the mode "single" it connects, too. */
  async function choose({ deviceId, name = '' }: Device): Promise<void> {
    globalData.bleDevice = { deviceId, deviceName: name }
    reconnected = 0
    await search.stop()
    await release()
    // The former printer can take long to let go.
    if (deviceId !== chosen()) throw new NoLongerChosen('链接失败')
    if (single()) await ready()
  }

  /** Connects, unless the connection is open. */
  async function ready(): Promise<void> {
    if (!target || target.deviceId !== chosen()) await connect()
  }

  /** A device that can't be reached is forgotten; one that answers but can't print yet stays chosen. */
  async function connect(): Promise<void> {
    const deviceId = chosen()
    if (!deviceId) throw new Error('链接失败')
    await release()
    const stillChosen = () => {
      if (deviceId !== chosen()) throw new NoLongerChosen('链接失败')
    }
    try {
      await reach(deviceId, stillChosen)
      lost = undefined
      if (android && single()) await wait(settlingPause)
      const found = writable(await services(deviceId, stillChosen))
      if (!found) throw new Error('特征值获取失败，请尝试重新连接')
      stillChosen()
      target = { deviceId, ...found }
    } catch (failure) {
      await drop(deviceId)
      throw failure
    }
  }

  async function reach(deviceId: string, stillChosen: () => void): Promise<void> {
    for (const timeout of connectTries) {
      try {
        // The phone may still be busy with the printer chosen before.
        return await within(timeout + connectTimeout, central.connect(deviceId, timeout))
      } catch {
        stillChosen()
      }
    }
    // Fails while Bluetooth is off, which says nothing about the printer: then it stays chosen.
    await within(connectTimeout, central.open())
    forget()
    throw new Error('链接失败')
  }

  async function services(deviceId: string, stillChosen: () => void): Promise<Service[]> {
    for (let read = 1; read <= serviceReads; read++) {
      stillChosen()
      if (lost === deviceId) throw new BluetoothFault(10006)
      const found = await within(connectTimeout, central.services(deviceId)).catch((): Service[] => [])
      if (found.length) return found
      if (android) await wait(serviceReadPause)
    }
    throw new Error('获取服务失败')
  }

  /** Sends the bytes in pieces, each when the printer has taken the one before. */
  async function send(bytes: Uint8Array): Promise<void> {
    const to = target
    if (!to) throw new BluetoothFault(10006)
    sending = true
    try {
      for (let at = 0; at < bytes.length; at += chunk) {
        await within(writeTimeout, central.write(to, bytes.subarray(at, at + chunk)))
        const last = at + chunk >= bytes.length
        if (!to.silent && (last || !android)) continue
        await wait(useSystemSetting().bluetoothSendTime)
        if (to !== target) throw new BluetoothFault(10006)
      }
    } catch (failure) {
      // Half a page may wait in the printer; the next print starts on a fresh connection.
      await release()
      throw failure
    } finally {
      sending = false
    }
  }

  /** Is called after each print, however it ended, and frees a shared printer for other phones. */
  async function finish(): Promise<void> {
    if (!single()) await release()
  }

  async function release(): Promise<void> {
    const open = target
    target = undefined
    if (open) await drop(open.deviceId)
  }

  const drop = (deviceId: string) => within(writeTimeout, central.disconnect(deviceId)).catch(logFailure)

  function forget(): void {
    globalData.bleDevice = {}
  }

  /** A connection that broke while nobody printed comes back by itself, a few times; then the printer is given up. */
  async function restore(): Promise<void> {
    if (!single() || sending) return
    state.reconnecting = true
    try {
      await central.open()
      if (reconnected++ >= reconnections) return forget()
      await connect()
    } catch (failure) {
      if (!(failure instanceof NoLongerChosen)) toast(messageOf(failure))
    } finally {
      state.reconnecting = false
    }
  }

  central.onDisconnect((deviceId) => {
    lost = deviceId
    if (deviceId !== target?.deviceId) return
    target = undefined
    void restore()
  })

  // The login and the settings empty the choice.
  watch(
    () => globalData.bleDevice.deviceId,
    (deviceId) => {
      if (!deviceId) void release()
    },
  )

  return { state, search, open: () => central.open(), choose, chosen, ready, send, finish, forget }
}

export const printer = createLink(bluetooth)

/** The first service that takes a page and can answer, preferably one that confirms each piece. */
function writable(services: Service[]): Omit<Target, 'deviceId'> | undefined {
  for (const way of ['write', 'writeWithoutResponse'] as const) {
    for (const { uuid, characteristics } of services) {
      const write = characteristics.find(({ properties }) => properties[way])
      const answers = characteristics.some(({ properties }) => properties.notify || properties.indicate)
      if (write && answers) return { serviceId: uuid, characteristicId: write.uuid, silent: way !== 'write' }
    }
  }
  return undefined
}

export const messageOf = (failure: unknown) => (failure instanceof Error ? failure.message : String(failure))

const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms))

const logFailure = (failure: unknown) => console.error('printer', failure)

/** The work, or an error after so many ms: a printer that is switched off may never answer. */
function within<T>(ms: number, work: Promise<T>): Promise<T> {
  let timer: ReturnType<typeof setTimeout>
  const late = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new BluetoothFault(10006)), ms)
  })
  return Promise.race([work, late]).finally(() => clearTimeout(timer))
}
