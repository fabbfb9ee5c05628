import { alert } from '@/components/dialogs'
import { send, type HttpReply } from '@/platform/http'
import { figureOf } from './numbers'
import { logReply, logRequest } from './requestLog'

export type Body = Record<string, unknown>

export interface Options {
  /** The body goes as form fields. */
  form?: boolean
  timeout?: number
  /** Over when nobody waits for the reply any more. */
  signal?: AbortSignal
}

/** Whether the user has read of this rejection in a dialog of the request itself, or no longer waits for it. */
export const isTold = (failure: unknown) => failure === undefined || failure === 'err'

let sessionEnded = () => {}

/** What follows when the server has ended the session and the user has read so. */
export const onSessionEnd = (hook: () => void) => void (sessionEnded = hook)

/**
 * One call to a server. Resolves with the reply's body. Rejects with nothing when the server refused and the
 * user has read why, or when nobody waits any more, with 'err' after a dialog of another kind, else with what the
 * caller may show.
 */
export async function post(url: string, data: Body = {}, { form, timeout, signal }: Options = {}): Promise<Body> {
  if (signal?.aborted) throw undefined
  const text = JSON.stringify(data)
  logRequest(url, data, text)
  let reply: HttpReply
  try {
    reply = await send({
      url,
      method: 'POST',
      headers: {
        'Content-Type': form ? 'application/x-www-form-urlencoded' : 'application/json;charset=utf-8',
      },
      body: form ? new URLSearchParams(Object.entries(data).map(([k, v]) => [k, String(v)])) : text,
      timeout,
    })
  } catch (failure) {
    console.error(url.split('?')[0], failure)
    throw signal?.aborted ? undefined : '请求失败'
  }
  const replied = JSON.stringify(reply)
  logReply(url, data, reply, replied)
  const body = judge(reply, signal)
  return unclean.test(replied) ? withFigures(body) : body
}

function judge({ status, data }: HttpReply, signal?: AbortSignal): Body {
  const body = typeof data === 'object' && data !== null ? (data as Body) : undefined
  if (status === 200 && body && !body.__result) return body
  if (signal?.aborted) throw undefined
  if (data === undefined || (status === 200 && !body)) throw '请求失败'
  switch (status) {
    case 200:
      void alert(refusal(String(body?.__msg ?? '')), { title: '请求失败' })
      throw undefined
    case -2:
      void alert(String(body?.message ?? '')).then(sessionEnded)
      throw 'err'
    case 502:
      void alert('服务器出现异常，请稍后重试')
      throw 'err'
    case 504:
      throw { errMsg: 'request timeout' }
    default:
      throw body?.message || '请求失败，请重试'
  }
}

/** A number of more digits than it really holds, or with an exponent. Few replies have one. */
const unclean = /[:,[]-?(?:[\d.]{17}|[\d.]+e-)/

/** Every figure of a reply, as all that comes after can show it. */
function withFigures<Part extends object>(part: Part): Part {
  for (const name in part) {
    const value: unknown = part[name]
    if (typeof value === 'number') (part as Body)[name] = figureOf(value)
    else if (typeof value === 'object' && value !== null) withFigures(value)
  }
  return part
}

/** The server wraps its texts as "(code)text(more)": users read the text alone, with the brackets that it has itself. */
function refusal(message: string): string {
  if (message.includes('[403]')) return '系统部分访问被拒绝，请联系启澜软件'
  const behindCode = message.slice(message.indexOf(')') + 1)
  const text = behindCode.split(')')[0]!
  const whole = !/[(（][^)）]*$/.test(text)
  return (whole ? text : behindCode) || message || '请求失败，请重试'
}
