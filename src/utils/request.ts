import { alert } from '@/components/dialogs'
import { send, type HttpReply } from '@/platform/http'
import { Explained, Failure, Refusal, abandoned, noAnswer, timedOut } from './failure'
import { figureOf } from './numbers'
import { logReply, logRequest } from './requestLog'

export type Body = Record<string, unknown>

export interface Options {
  /** The body goes as form fields. */
  form?: boolean
  timeout?: number
  /** Aborted when nobody waits for the reply any more. */
  signal?: AbortSignal
  /** The user knows nothing of this request, so he isn't told of its failure. */
  quiet?: true
  /** The user isn't told of a refusal here. The caller does that, once it knows what the refusal means. */
  callerTellsRefusal?: boolean
  /** The request only reads, so it can be sent again when the connection breaks. */
  reads?: boolean
  /** Gives the address with a new API code, for a server that no longer knows the old one. */
  renewed?: () => Promise<string>
}

/**
 * A broken connection shows within so many milliseconds. A request that fails later met a slow server, and sending it
 * again would only make that slower.
 */
const longestBreak = 20_000

/** When the app was last left or taken up again. A phone cuts the connections of an app in the background. */
let leftAt = 0
document.addEventListener('visibilitychange', () => void (leftAt = Date.now()))

let sessionEnded = () => {}

/** Sets what happens when the server has ended the session and the user has read the message about it. */
export const onSessionEnd = (hook: () => void) => void (sessionEnded = hook)

/** One call to a server. Resolves with the reply's body, or rejects with a `Failure`. */
export async function post(url: string, data: Body = {}, options: Options = {}): Promise<Body> {
  const { signal, reads, renewed } = options
  const text = JSON.stringify(data)
  const ask = (at: string) => {
    const begun = Date.now()
    return sendOnce(at, data, text, options).catch((failure: unknown) => {
      const isSlow = Date.now() - begun > longestBreak && leftAt < begun
      if (!reads || signal?.aborted || isSlow) throw failure
      return sendOnce(at, data, text, options)
    })
  }
  let answer = await ask(url)
  // A refused request has changed nothing, so it can be sent again.
  if (renewed && isShutOut(answer.reply)) answer = await ask(await renewed())
  const body = judge(answer.reply, options)
  return unclean.test(answer.text) ? withFigures(body) : body
}

async function sendOnce(url: string, data: Body, text: string, { form, timeout, signal }: Options) {
  if (signal?.aborted) throw abandoned()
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
    throw signal?.aborted ? abandoned() : noAnswer()
  }
  const replied = JSON.stringify(reply)
  logReply(url, data, reply, replied)
  return { reply, text: replied }
}

const bodyOf = ({ data }: HttpReply) => (typeof data === 'object' && data !== null ? (data as Body) : undefined)

/** Some servers write their 0 as a text. */
const isSuccess = ({ __result }: Body) => !__result || __result === '0'

const shutOut = '[403]'

/** Whether the server has refused a request because it doesn't know the API code. */
function isShutOut(reply: HttpReply): boolean {
  const body = bodyOf(reply)
  return body !== undefined && !isSuccess(body) && String(body.__msg).includes(shutOut)
}

function judge(reply: HttpReply, { signal, quiet, callerTellsRefusal }: Options): Body {
  const { status, data } = reply
  const body = bodyOf(reply)
  if (status === 200 && body && isSuccess(body)) return body
  if (signal?.aborted || quiet) throw abandoned()
  if (data === undefined || (status === 200 && !body)) throw noAnswer()
  switch (status) {
    case 200: {
      const refusal = new Refusal(reasonIn(String(body?.__msg ?? '')))
      if (!callerTellsRefusal) refusal.tell()
      throw refusal
    }
    case -2:
      void alert(String(body?.message ?? '')).then(sessionEnded)
      throw new Failure('', { isTold: true, unanswered: 'lost' })
    case 502:
      void alert('服务器出现异常，请稍后重试')
      throw new Failure('', { isTold: true, unanswered: 'lost' })
    case 504:
      throw timedOut()
    default:
      throw body?.message ? new Explained(String(body.message)) : new Failure('请求失败，请重试')
  }
}

/**
 * Finds a number with rounding noise, such as 59.699999999999996, or with a negative exponent. Few replies have one,
 * and only those are gone through.
 */
const unclean = /[:,[]-?(?:[\d.]{17}|[\d.]+e-)/

/** Passes every number of a reply through `figureOf()`, so that it can be shown and sent as it is. */
function withFigures<Part extends object>(part: Part): Part {
  for (const name in part) {
    const value: unknown = part[name]
    if (typeof value === 'number') (part as Body)[name] = figureOf(value)
    else if (typeof value === 'object' && value !== null) withFigures(value)
  }
  return part
}

/** The server wraps its texts as "(code)text(more)". Users read only the text, with any brackets of its own. */
function reasonIn(message: string): string {
  if (message.includes(shutOut)) return '系统部分访问被拒绝，请联系启澜软件'
  const behindCode = message.slice(message.indexOf(')') + 1)
  const text = behindCode.split(')')[0]!
  const whole = !/[(（][^)）]*$/.test(text)
  return (whole ? text : behindCode) || message || '请求失败，请重试'
}
