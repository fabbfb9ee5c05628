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
}

const usualTimeout = 60_000

/**
 * Fetches and reads a reply; rejects when it isn't there as a whole within the time-out. On a phone only for
 * downloads, which this way arrive as a stream and not as one long text.
 */
export async function exchange<Answer>(
  { url, timeout = usualTimeout, ...request }: HttpRequest,
  read: (reply: Response) => Promise<Answer>,
): Promise<Answer> {
  const stop = new AbortController()
  let timer: ReturnType<typeof setTimeout> | undefined
  const late = new Promise<never>((_, reject) => {
    timer = setTimeout(() => {
      reject(new Error('timeout'))
      stop.abort()
    }, timeout)
  })
  try {
    // Up to iOS 16 an iPhone's client finds no address with a blank or Chinese in it.
    const address = new URL(reachable(url), document.baseURI).href
    return await Promise.race([fetch(address, { ...request, signal: stop.signal }).then(read), late])
  } finally {
    clearTimeout(timer)
  }
}

export async function send(request: HttpRequest): Promise<HttpReply> {
  if (!onPhone) return exchange(request, async (reply) => ({ status: reply.status, data: parse(await reply.text()) }))
  const { status, data } = await sendByPhone({ ...request, timeout: request.timeout ?? usualTimeout })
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
