/*
 * Lets the built app run in a desktop browser as if it were inside Capacitor on Android or iOS.
 * `prepare` has to finish before the app is loaded, for it installs the bridge script and exposes
 * `answer`. A plugin call then travels from the page through the bridge to `answer`, which records
 * it in `calls`, runs the method in `plugins` and sends the result back under the same callbackId.
 * Events go the other way through `tell`. Tests read the recorded lists or replace methods in
 * `plugins`.
 */
import { readFileSync } from 'node:fs'
import type { HttpOptions } from '@capacitor/core'
import type { Page } from 'playwright-core'
import config from '../capacitor.config'
import { bluetoothSide } from './bluetoothSide'
import { chatSide, isAddress } from './chatSide'

export type System = 'android' | 'ios'

type Options = Record<string, string>
/**
 * Taking `never` lets methods with different options stand in one table; the caller has to cast.
 */
type Method = (options: never) => unknown

interface Call {
  callbackId: string
  pluginId: string
  methodName: string
  options: Options
}

/**
 * These are read relative to the working directory, which must be the project's root.
 */
const bridges = {
  android: 'node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js',
  ios: 'node_modules/@capacitor/ios/Capacitor/Capacitor/assets/native-bridge.js',
}

/** Plays the native side of a phone, as its sources have it, behind Capacitor's own bridge script. */
export function nativeSide(system: System) {
  const calls: Call[] = []
  const printed: string[] = []
  const opened: string[] = []
  const photos: string[] = []
  const copied: string[] = []
  // This map and the next live outside the page, so what the app stores in them outlasts a reload,
  // as it would on a phone.
  const kept = new Map<string, string>()
  const secrets = new Map<string, string>()
  let page: Page
  let origin: string

  const done = () => ({})
  const refuse = (reason: string) => Promise.reject(new Error(reason))
  const onlyAndroid = () => (system === 'android' ? {} : refuse('not implemented'))
  const bluetooth = bluetoothSide(system, tell)
  const chat = chatSide(system)
  // The host becomes the first part of the path behind /gateway/, so that the practice server
  // answers in place of the real one.
  const gateway = (url: string) => `${origin}/gateway/${url.replace('https://', '')}`

  /** What is not listed is "not implemented"; a test changes the answers that it is about. */
  const plugins: Record<string, Record<string, Method>> = {
    App: { exitApp: onlyAndroid, minimizeApp: onlyAndroid },
    BluetoothLe: bluetooth.plugin,
    Camera: {
      checkPermissions: () => ({ camera: 'prompt' }),
      requestPermissions: done,
      /** The photo is a file of the app's, which goes only when the page gets it as a text. */
      getPhoto({ resultType }: Options) {
        if (resultType === 'uri') photos.push('/storage/emulated/0/Android/data/Pictures/photo.jpg')
        const photo = readFileSync('scripts/icon.png', 'base64')
        return resultType === 'dataUrl' ? { dataUrl: `data:image/jpeg;base64,${photo}` } : { webPath: photos.at(-1) }
      },
      pickImages: () => ({ photos: [{ webPath: `${origin}/_capacitor_file_/cache/1000000033.jpeg` }] }),
    },
    CapacitorBarcodeScanner: { scanBarcode: () => elsewhere(() => ({ ScanResult: 'https://example.com/款?a=1&b=2' })) },
    CapacitorHttp: { request: (request: HttpOptions) => http(system, { ...request, url: gateway(request.url) }) },
    Clipboard: { write: ({ string }: Options) => void copied.push(string!) },
    Filesystem: {
      // Only the file's address is made up here; the written data stays in `calls`, where a test
      // gets it with `called`.
      writeFile: ({ path }: Options) => ({ uri: `file:///cache/${encodeURIComponent(path!)}` }),
      appendFile: done,
    },
    FileOpener: {
      open({ filePath, openWithDefault }: { filePath: string; openWithDefault?: boolean }) {
        // On iOS a .rar is refused unless openWithDefault is false, while a .pdf opens either way;
        // Android opens both.
        const hasPreview = /\.(pdf|docx?|xlsx?|pptx?|zip|xml|json|jpe?g|png|html)$/.test(filePath)
        if (system === 'ios' && openWithDefault !== false && !hasPreview)
          return refuse('Failed to open the file preview')
        opened.push(filePath)
        return {}
      },
    },
    ...(system === 'ios' && { Keyboard: { setAccessoryBarVisible: done } }),
    Media: {
      // Android takes only a data URL of one of these picture types, so a file path or an SVG is
      // refused there.
      savePhoto: ({ path }: Options) =>
        system === 'ios' || /^data:image\/(jpeg|png|gif|webp|bmp);/.test(path!)
          ? {}
          : refuse('Cannot identify media type to save image.'),
      createAlbum: onlyAndroid,
      getAlbumsPath: () => ({ path: '/media' }),
    },
    /** The company's own network, without internet: Android calls only a verified one connected. */
    Network: { getStatus: () => ({ connected: system === 'ios', connectionType: 'wifi' }) },
    Preferences: {
      keys: () => ({ keys: [...kept.keys()] }),
      get: ({ key }: Options) => ({ value: kept.get(key!) ?? null }),
      set: ({ key, value }: Options) => void kept.set(key!, value!),
      remove: ({ key }: Options) => void kept.delete(key!),
    },
    SecureStorage: {
      internalGetItem: ({ prefixedKey }: Options) => ({ data: secrets.get(prefixedKey!) ?? null }),
      internalSetItem: ({ prefixedKey, data }: Options) => void secrets.set(prefixedKey!, data!),
    },
    Share: { share: (sent: never) => elsewhere(() => chat.share(sent)) },
    SystemBars: { setStyle: done },
    TextZoom: { getPreferred: () => ({ value: 1.3 }), set: onlyAndroid },
  }

  const leave = () => tell('pause')
  const comeBack = () => tell('resume')

  /** Android's other screens, as that of a chat, send the app into the background. */
  async function elsewhere<Answer>(show: () => Answer): Promise<Answer> {
    // The page is told of the pause before anything is shown, and the resume follows even if
    // `show` throws.
    if (system === 'android') await leave()
    try {
      return show()
    } finally {
      if (system === 'android') await comeBack()
    }
  }

  async function answer(call: Call) {
    calls.push(call)
    // These calls get no reply: undefined keeps `post` from sending one. A listener's callbackId
    // stays in `calls`, where `tell` finds it.
    if (call.pluginId === 'Console' || call.methodName.endsWith('Listener')) return undefined
    const { options, ...about } = call
    try {
      // The method is looked up at each call, so a test can replace it after the app has started.
      // Lookup, call and await share the try, so a throw and a rejection both become an answer
      // with success false, and the page's promise is not left hanging.
      return { ...about, success: true, data: await plugins[call.pluginId]![call.methodName]!(options as never) }
    } catch (failure) {
      return { ...about, success: false, error: { message: (failure as Error).message } }
    }
  }

  async function prepare(opened: Page, at: string): Promise<void> {
    page = opened
    origin = at
    page.on('console', (message) => printed.push(message.text()))
    // Built once from `plugins`, so the page learns only of the methods that are there now; one
    // that is added later stays unknown to it.
    const headers = Object.entries(plugins).map(([name, methods]) => ({
      name,
      methods: [
        ...['addListener', 'removeListener'].map((name) => ({ name })),
        ...Object.keys(methods).map((name) => ({ name, rtype: 'promise' })),
      ],
    }))
    const patchesFetch = Boolean(config.plugins?.CapacitorHttp?.enabled)
    await page.exposeFunction('answer', answer)
    // Runs before the page's own scripts at every load, so a reload has its bridge again. The
    // globals come first, because the bridge script at the end finds its platform and settings by
    // them.
    await page.addInitScript(`
      window.Capacitor = { isLoggingEnabled: ${config.loggingBehavior !== 'none'}, Plugins: {}, PluginHeaders: ${JSON.stringify(headers)} }
      window.WEBVIEW_SERVER_URL = location.origin
      const post = (call) => answer(call).then((result) => result && Capacitor.fromNative(result))
      if (${system === 'android'}) {
        window.androidBridge = { postMessage: (text) => post(JSON.parse(text)) }
        window.CapacitorHttpAndroidInterface = { isEnabled: () => ${patchesFetch} }
      } else {
        window.webkit = { messageHandlers: { bridge: { postMessage: post } } }
        window.CapacitorNativeConfig = { httpEnabled: ${patchesFetch} }
      }
      ${readFileSync(bridges[system], 'utf8')}`)
    // Pictures and downloads are fetched by the web view.
    await page.route('**/_capacitor_file_/**', (route) => route.fulfill({ path: 'scripts/icon.png' }))
    await page.route(/^https:|_capacitor_http_interceptor_/, async (route) => {
      const url = new URL(route.request().url())
      // A request that the bridge has redirected carries its real target in `u`; any other is its
      // own target.
      const address = url.searchParams.get('u') ?? url.href
      // Up to iOS 16 this is no address.
      if (system === 'ios' && !isAddress(address)) return route.abort()
      const reply = await fetch(gateway(address))
      const contentType = reply.headers.get('Content-Type') ?? undefined
      await route.fulfill({ status: reply.status, contentType, body: Buffer.from(await reply.arrayBuffer()) })
    })
  }

  /** Tells the page of an event, as it has asked for. */
  async function tell(eventName: string, data: object = {}): Promise<void> {
    // A reload registers its listeners anew, so the last callbackId is the one that the present
    // page knows. The page must have asked for the event before, or there is no call to take the
    // id from.
    const { callbackId } = calls.filter(({ options }) => options.eventName === eventName).at(-1)!
    await page.evaluate(`Capacitor.fromNative(${JSON.stringify({ callbackId, success: true, data })})`)
  }

  return {
    prepare,
    plugins,
    tell,
    /** What the page has written to its console. */
    printed,
    /** Files that the phone or another app has shown. */
    opened,
    leave,
    comeBack,
    /** What chats have got. */
    chats: chat.got,
    copied,
    /** Photos that stay on the phone for ever. */
    photos,
    /** What the printers have got. */
    paper: bluetooth.paper,
    restartBluetooth: bluetooth.restart,
    /** The options of each call of a method such as "App.exitApp". */
    called: (method: string) =>
      calls.filter((call) => `${call.pluginId}.${call.methodName}` === method).map(({ options }) => options),
    /** Android's key, or the swipe from an iPhone's edge. */
    back: () => (system === 'ios' ? swipe(page) : tell('backButton')),
  }
}

async function swipe(page: Page): Promise<void> {
  const stack = page.locator('.stack')
  // The touch begins 5 pixels from the left edge and ends 195 further right, with no moves
  // between.
  await stack.dispatchEvent('touchstart', { touches: [{ identifier: 0, clientX: 5 }] })
  await stack.dispatchEvent('touchend', { changedTouches: [{ identifier: 0, clientX: 200 }] })
}

async function http(system: System, { url, method, headers, data, dataType }: HttpOptions) {
  // A form takes the place of the given headers, since its Content-Type must name the same
  // boundary B that `multipart` writes.
  const content =
    dataType === 'formData'
      ? { headers: { 'Content-Type': 'multipart/form-data; boundary=B' }, body: multipart(system, data as Options[]) }
      : { headers, body: data as string }
  const reply = await fetch(url, { method, ...content })
  const isJson = reply.headers.get('Content-Type')?.includes('application/json')
  const answered: unknown = await (isJson ? reply.json() : reply.text())
  return { url, status: reply.status, headers: Object.fromEntries(reply.headers), data: answered }
}

/** Android writes the low byte of each character of a part's head. */
function multipart(system: System, parts: Options[]) {
  // Node's latin1 keeps the low byte: 样 is U+6837 and becomes 37, the digit 7, where iOS writes
  // three bytes of UTF-8.
  const text = (head: string) => Buffer.from(head, system === 'android' ? 'latin1' : 'utf8')
  // A value arrives as base64 and is written as its bytes, so only the heads depend on the system.
  const written = parts.flatMap(({ key, fileName, contentType, value }) => [
    text(`--B\r\nContent-Disposition: form-data; name="${key}"; filename="${fileName}"\r\n`),
    text(`Content-Type: ${contentType}\r\nContent-Transfer-Encoding: binary\r\n\r\n`),
    Buffer.from(value!, 'base64'),
    text('\r\n'),
  ])
  return Buffer.concat([...written, text('--B--\r\n')])
}
