import { readFileSync } from 'node:fs'
import type { HttpOptions } from '@capacitor/core'
import type { Page } from 'playwright-core'
import config from '../capacitor.config'

export type System = 'android' | 'ios'

type Options = Record<string, string>
type Method = (options: never) => unknown

interface Call {
  callbackId: string
  pluginId: string
  methodName: string
  options: Options
}

const bridges = {
  android: 'node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js',
  ios: 'node_modules/@capacitor/ios/Capacitor/Capacitor/assets/native-bridge.js',
}

/** Plays the native side of a phone, as its sources have it, behind Capacitor's own bridge script. */
export function nativeSide(system: System) {
  const calls: Call[] = []
  const printed: string[] = []
  const kept = new Map<string, string>()
  let page: Page
  let origin: string

  const done = () => ({})
  const onlyAndroid = () => (system === 'android' ? {} : Promise.reject(new Error('not implemented')))
  const gateway = (url: string) => `${origin}/gateway/${url.replace('https://', '')}`

  /** What is not listed is "not implemented"; a test changes the answers that it is about. */
  const plugins: Record<string, Record<string, Method>> = {
    App: { exitApp: onlyAndroid, minimizeApp: onlyAndroid },
    BluetoothLe: { openAppSettings: done },
    Camera: { checkPermissions: () => ({ camera: 'prompt' }), requestPermissions: done, getPhoto: done },
    CapacitorHttp: { request: (request: HttpOptions) => http(system, { ...request, url: gateway(request.url) }) },
    Filesystem: { writeFile: ({ path }: Options) => ({ uri: `file:///cache/${path}` }), appendFile: done },
    FileOpener: { open: done },
    Media: { savePhoto: done, createAlbum: onlyAndroid, getAlbumsPath: () => ({ path: '/media' }) },
    Network: { getStatus: () => ({ connected: true, connectionType: 'wifi' }) },
    Preferences: {
      keys: () => ({ keys: [...kept.keys()] }),
      get: ({ key }: Options) => ({ value: kept.get(key!) ?? null }),
      set: ({ key, value }: Options) => void kept.set(key!, value!),
      remove: ({ key }: Options) => void kept.delete(key!),
    },
    SecureStorage: { internalGetItem: () => ({ data: null }), internalSetItem: done },
    StatusBar: { setStyle: done, setOverlaysWebView: done },
  }

  async function answer(call: Call) {
    calls.push(call)
    if (call.pluginId === 'Console' || call.methodName.endsWith('Listener')) return undefined
    const { options, ...about } = call
    try {
      return { ...about, success: true, data: await plugins[call.pluginId]![call.methodName]!(options as never) }
    } catch (failure) {
      return { ...about, success: false, error: { message: (failure as Error).message } }
    }
  }

  async function prepare(opened: Page, at: string): Promise<void> {
    page = opened
    origin = at
    page.on('console', (message) => printed.push(message.text()))
    const headers = Object.entries(plugins).map(([name, methods]) => ({
      name,
      methods: [
        ...['addListener', 'removeListener'].map((name) => ({ name })),
        ...Object.keys(methods).map((name) => ({ name, rtype: 'promise' })),
      ],
    }))
    const patchesFetch = Boolean(config.plugins?.CapacitorHttp?.enabled)
    await page.exposeFunction('answer', answer)
    await page.addInitScript(`
      window.Capacitor = { isLoggingEnabled: ${config.loggingBehavior !== 'none'}, Plugins: {}, PluginHeaders: ${JSON.stringify(headers)} }
      window.WEBVIEW_SERVER_URL = location.origin
      const post = (call) => answer(call).then((result) => result && Capacitor.fromNative(result))
      if (${system === 'android'}) {
        window.androidBridge = { postMessage: (text) => post(JSON.parse(text)) }
        window.CapacitorHttpAndroidInterface = { isEnabled: () => ${patchesFetch} }
      } else {
        window.webkit = { messageHandlers: { bridge: { postMessage: post } } }
        window.prompt = (question) => String(${patchesFetch} && question.includes('CapacitorHttp'))
      }
      ${readFileSync(bridges[system], 'utf8')}`)
    // Pictures and downloads are fetched by the web view.
    await page.route(/^https:|_capacitor_http_interceptor_/, async (route) => {
      const url = new URL(route.request().url())
      const reply = await fetch(gateway(url.searchParams.get('u') ?? url.href))
      const contentType = reply.headers.get('Content-Type') ?? undefined
      await route.fulfill({ status: reply.status, contentType, body: Buffer.from(await reply.arrayBuffer()) })
    })
  }

  return {
    prepare,
    plugins,
    /** What the page has written to its console. */
    printed,
    /** The options of each call of a method such as "App.exitApp". */
    called: (method: string) =>
      calls.filter((call) => `${call.pluginId}.${call.methodName}` === method).map(({ options }) => options),
    /** Android's key, or the swipe from an iPhone's edge. */
    async back(): Promise<void> {
      if (system === 'ios') return swipe(page)
      const { callbackId } = calls.find(({ options }) => options.eventName === 'backButton')!
      await page.evaluate(`Capacitor.fromNative({ callbackId: '${callbackId}', success: true, data: {} })`)
    },
  }
}

async function swipe(page: Page): Promise<void> {
  const stack = page.locator('.stack')
  await stack.dispatchEvent('touchstart', { touches: [{ identifier: 0, clientX: 5 }] })
  await stack.dispatchEvent('touchend', { changedTouches: [{ identifier: 0, clientX: 200 }] })
}

async function http(system: System, { url, method, headers, data, dataType }: HttpOptions) {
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
  const text = (head: string) => Buffer.from(head, system === 'android' ? 'latin1' : 'utf8')
  const written = parts.flatMap(({ key, fileName, contentType, value }) => [
    text(`--B\r\nContent-Disposition: form-data; name="${key}"; filename="${fileName}"\r\n`),
    text(`Content-Type: ${contentType}\r\nContent-Transfer-Encoding: binary\r\n\r\n`),
    Buffer.from(value!, 'base64'),
    text('\r\n'),
  ])
  return Buffer.concat([...written, text('--B--\r\n')])
}
