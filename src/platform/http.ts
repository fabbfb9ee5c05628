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
  headers: Record<string, string>
  /** The parsed JSON; text that is no JSON; undefined for an empty body. */
  data: unknown
}

export interface HttpRequest {
  url: string
  method: string
  headers?: Record<string, string>
  body?: BodyInit
  /** Milliseconds. */
  timeout: number
}

/** Rejects when no whole reply arrives within the time-out. */
export async function send({ url, method, headers, body, timeout }: HttpRequest): Promise<HttpReply> {
  const stop = new AbortController()
  let timer: ReturnType<typeof setTimeout> | undefined
  const late = new Promise<never>((_, reject) => {
    timer = setTimeout(() => {
      reject(new Error('timeout'))
      stop.abort()
    }, timeout)
  })
  const exchange = async (): Promise<HttpReply> => {
    const reply = await fetch(reachable(url), { method, headers, body, signal: stop.signal })
    return { status: reply.status, headers: Object.fromEntries(reply.headers), data: parse(await reply.text()) }
  }
  try {
    return await Promise.race([exchange(), late])
  } finally {
    clearTimeout(timer)
  }
}

function parse(text: string): unknown {
  if (!text) return undefined
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}
