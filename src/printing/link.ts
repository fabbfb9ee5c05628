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

const chunk = 180
const connectTimeout = 10_000
const writeTimeout = 10_000
/** Android knows the services of a fresh connection only after a while. */
const settlingPause = 2000
const serviceReads = 20
const serviceReadPause = 500
const reconnections = 3

/** The user has chosen another printer, or none, while this one was being connected. */
class NoLongerChosen extends Error {}

/**
 * The app's one way to its printer. In the mode "single" the connection stays open from the choice on; in the
 * mode "share" each print connects and disconnects, so that other phones can print too. What it fails with says
 * why to the user.
 */
export function createLink(central: BleCentral) {
  const state = reactive({
    devices: [] as Device[],
    searching: false,
    reconnecting: false,
  })
  /** The open connection. */
  let target: Target | undefined
  /** Since the printer was chosen. */
  let reconnected = 0
  let sending = false
  let stopScan: (() => Promise<void>) | undefined

  const android = system === 'android'
  const single = () => useSystemSetting().bluetoothConnectMode === 'single'
  const chosen = () => globalData.bleDevice.deviceId

  /** On Android nothing is found while the location service is off: `tellLocation` asks the user for it. */
  async function search(tellLocation: () => Promise<void>): Promise<void> {
    if (state.searching) return
    state.searching = true
    state.devices = []
    try {
      await central.open()
      if (android && !(await central.locationOn())) {
        await tellLocation()
        if (!(await central.locationOn())) {
          state.searching = false
          return await central.openLocationSettings()
        }
      }
      const stop = await central.scan((all) => (state.devices = all))
      if (system === 'web') state.searching = false
      else if (state.searching) stopScan = stop
      else await stop()
    } catch (failure) {
      console.log('扫描错误: ', failure)
      state.searching = false
      throw failure
    }
  }

  async function stopSearch(): Promise<void> {
    state.searching = false
    const stop = stopScan
    stopScan = undefined
    await stop?.().catch(quiet)
  }

  /** Remembers the printer, and connects where the connection is to stay. */
  async function choose({ deviceId, name = '' }: Device): Promise<void> {
    await stopSearch()
    await release()
    globalData.bleDevice = { deviceId, deviceName: name }
    reconnected = 0
    if (single()) await ready()
  }

  /** Connects unless the connection stands. */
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
      await within(connectTimeout + 1000, central.connect(deviceId, connectTimeout)).catch(() => {
        stillChosen()
        forget()
        throw new Error('链接失败')
      })
      if (android && single()) await wait(settlingPause)
      const found = writable(await services(deviceId))
      if (!found) throw new Error('特征值获取失败，请尝试重新连接')
      stillChosen()
      target = { deviceId, ...found }
    } catch (failure) {
      await drop(deviceId)
      throw failure
    }
  }

  async function services(deviceId: string): Promise<Service[]> {
    for (let read = 1; read <= serviceReads; read++) {
      const found = await within(connectTimeout, central.services(deviceId)).catch((): Service[] => [])
      if (found.length) return found
      if (android) await wait(serviceReadPause)
    }
    throw new Error('获取服务失败')
  }

  /** Piece after piece: the next one goes when the printer has taken the last. */
  async function send(bytes: Uint8Array): Promise<void> {
    const to = target
    if (!to) throw new BluetoothFault(10006)
    sending = true
    try {
      for (let at = 0; at < bytes.length; at += chunk) {
        if (at && android) await wait(useSystemSetting().bluetoothSendTime)
        if (to !== target) throw new BluetoothFault(10006)
        await within(writeTimeout, central.write(to, bytes.subarray(at, at + chunk)))
      }
    } catch (failure) {
      // Half a page may wait in the printer; the next print starts on a fresh connection.
      await release()
      throw failure
    } finally {
      sending = false
    }
  }

  /** After each print, whichever way it ended: a shared printer is free for others again. */
  async function finish(): Promise<void> {
    if (!single()) await release()
  }

  async function release(): Promise<void> {
    const open = target
    target = undefined
    if (open) await drop(open.deviceId)
  }

  const drop = (deviceId: string) => within(writeTimeout, central.disconnect(deviceId)).catch(quiet)

  function forget(): void {
    globalData.bleDevice = {}
  }

  /** A connection that broke while nobody printed comes back by itself, a few times; then the printer is given up. */
  async function restore(): Promise<void> {
    if (!single() || sending) return
    if (reconnected >= reconnections) return forget()
    reconnected++
    state.reconnecting = true
    try {
      await central.open()
      await connect()
    } catch (failure) {
      if (!(failure instanceof NoLongerChosen)) toast(messageOf(failure))
    } finally {
      state.reconnecting = false
    }
  }

  central.onDisconnect((deviceId) => {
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

  return { state, open: () => central.open(), search, stopSearch, choose, chosen, ready, send, finish, forget }
}

export const printer = createLink(bluetooth)

/** The first service that takes a page and can answer. */
function writable(services: Service[]): Omit<Target, 'deviceId'> | undefined {
  for (const { uuid, characteristics } of services) {
    const write = characteristics.find(({ properties }) => properties.write)
    const answers = characteristics.some(({ properties }) => properties.notify || properties.indicate)
    if (write && answers) return { serviceId: uuid, characteristicId: write.uuid }
  }
  return undefined
}

export const messageOf = (failure: unknown) => (failure instanceof Error ? failure.message : String(failure))

const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms))

const quiet = (failure: unknown) => console.error('printer', failure)

/** A printer that is switched off may never answer. */
function within<T>(ms: number, work: Promise<T>): Promise<T> {
  let timer: ReturnType<typeof setTimeout>
  const late = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new BluetoothFault(10006)), ms)
  })
  return Promise.race([work, late]).finally(() => clearTimeout(timer))
}
