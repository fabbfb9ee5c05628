import { sendByPhone } from './nativeHttp'
import { onPhone } from './phone'

/**
 * A phone's own HTTP client knows no foreign origins.
 * In a browser every server is reached through the gateway on the page's own origin.
 */
export function reachable(url: string): string {
  if (onPhone || !url.startsWith('https://')) return url
  return `/gateway/${url.slice('https://'.length)}`
}

/** Up to iOS 16 an iPhone finds no address with a blank, Chinese or one of these signs in it. */
export const plainAddress = (url: string) =>
  new URL(url, document.baseURI).href.replace(/[\\^`{|}]/g, encodeURIComponent)

export interface HttpReply {
  status: number
  /** The parsed JSON; text that is no JSON; undefined for an empty body. */
  data: unknown
}

export interface HttpRequest {
  url: string
  method?: string
  headers?: Record<string, string>
  body?: string | URLSearchParams | FormData
  /** Milliseconds. */
  timeout?: number
  /** Ends the request when nobody waits for it any more. */
  signal?: AbortSignal
}

const usualTimeout = 60_000

/** In bytes per millisecond. */
const slowestLine = 10

/** The time-out. Nothing tells how far an upload has come, so it gets the time that it takes on the slowest line. */
function patience({ timeout = usualTimeout, body }: HttpRequest): number {
  const files = body instanceof FormData ? [...body.values()].filter((part) => part instanceof File) : []
  return files.reduce((time, { size }) => time + size / slowestLine, timeout)
}

/**
 * Fetches and reads a reply. Rejects if it isn't complete within the time-out, which begins anew whenever `read` calls
 * `flows`. On a phone this is only for downloads, which arrive as a stream this way and not as one long text.
 */
export async function exchange<Answer>(
  { url, timeout = usualTimeout, signal, ...request }: HttpRequest,
  read: (reply: Response, flows: () => void) => Promise<Answer>,
): Promise<Answer> {
  const stop = new AbortController()
  signal?.addEventListener('abort', () => stop.abort(), { once: true })
  if (signal?.aborted) stop.abort()
  let timer: ReturnType<typeof setTimeout> | undefined
  let flows = () => {}
  const late = new Promise<never>((_, reject) => {
    const giveUp = () => {
      reject(new Error('timeout'))
      stop.abort()
    }
    flows = () => {
      clearTimeout(timer)
      timer = setTimeout(giveUp, timeout)
    }
    flows()
  })
  try {
    const reply = fetch(plainAddress(reachable(url)), { ...request, signal: stop.signal })
    return await Promise.race([reply.then((arrived) => read(arrived, flows)), late])
  } finally {
    clearTimeout(timer)
  }
}

export async function send(request: HttpRequest): Promise<HttpReply> {
  const timeout = patience(request)
  if (!onPhone)
    return exchange({ ...request, timeout }, async (reply) => ({
      status: reply.status,
      data: parse(await reply.text()),
    }))
  const { status, data } = await sendByPhone({ ...request, timeout })
  // The phone has parsed what the server called JSON.
  return { status, data: typeof data === 'string' ? parse(data) : (data ?? undefined) }
}

function parse(text: string): unknown {
  if (!text) return undefined
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}
