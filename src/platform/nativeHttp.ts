import { CapacitorHttp, type HttpOptions } from '@capacitor/core'
import { base64 } from './base64'
import type { HttpRequest } from './http'

/**
 * Calls the phone's own HTTP client. (The plugin can also replace `fetch`, but then passes on no time-outs and logs the
 * address with its keys.) If a reused connection breaks before the answer, Android repeats the request by itself, even
 * one that writes. The plugin has no option against that.
 */
export async function sendByPhone({ url, method, headers, body, timeout }: HttpRequest & { timeout: number }) {
  const reply = CapacitorHttp.request({
    url: new URL(url).href,
    method,
    connectTimeout: Math.round(timeout),
    readTimeout: Math.round(timeout),
    ...(body instanceof FormData ? await multipart(body) : { headers, data: body?.toString() }),
  }).catch((failure: unknown) => {
    // The message may contain the address, whose query holds the API code.
    throw new Error(String(failure).replace(/\?\S*/g, ''))
  })
  if (!(body instanceof FormData)) return reply
  // Android has no time-out for an upload that stalls. If the file arrives after all, that does no harm.
  const stalled = new Promise<never>((_, reject) => setTimeout(reject, timeout, new Error('timeout')))
  return Promise.race([reply, stalled])
}

async function multipart(form: FormData): Promise<Partial<HttpOptions>> {
  const parts = [...form].map(async ([key, value]) => {
    if (typeof value === 'string') return { type: 'string', key, value }
    const contentType = value.type || 'application/octet-stream'
    return { type: 'base64File', key, fileName: value.name, contentType, value: await base64(value) }
  })
  // The client adds the boundary.
  return { headers: { 'Content-Type': 'multipart/form-data' }, dataType: 'formData', data: await Promise.all(parts) }
}
