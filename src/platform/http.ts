import { onPhone } from './phone'

/**
 * On a phone `fetch` is served by the native HTTP client (capacitor.config.ts), which knows no foreign
 * origins. In a browser every server is reached through the gateway on the page's own origin.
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

export interface HttpRequest extends RequestInit {
  url: string
  /** Milliseconds. */
  timeout?: number
}

/** Fetches and reads a reply; rejects when it isn't there as a whole within the time-out. */
export async function exchange<Answer>(
  { url, timeout = 60_000, ...request }: HttpRequest,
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
    return await Promise.race([fetch(reachable(url), { ...request, signal: stop.signal }).then(read), late])
  } finally {
    clearTimeout(timer)
  }
}

export const send = (request: HttpRequest): Promise<HttpReply> =>
  exchange(request, async (reply) => ({
    status: reply.status,
    data: parse(await reply.text()),
  }))

function parse(text: string): unknown {
  if (!text) return undefined
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}
