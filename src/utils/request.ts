import { alert } from '@/components/dialogs'
import { send, type HttpReply } from '@/platform/http'
import { Failure, Refusal, abandoned, noAnswer, timedOut } from './failure'
import { figureOf } from './numbers'
import { logReply, logRequest } from './requestLog'

export type Body = Record<string, unknown>

export interface Options {
  /** The body goes as form fields. */
  form?: boolean
  timeout?: number
  /** Over when nobody waits for the reply any more. */
  signal?: AbortSignal
  /** It is asked behind the user's back: he hears nothing of its failures. */
  quiet?: true
  /** Whoever asks tells a refusal himself, once he knows what it is worth. */
  tellsRefusal?: boolean
  /** It surely changes nothing, and goes once more when the line breaks. */
  reads?: boolean
  /** Gives the address with a new API code, for a server that no longer knows the old one. */
  renewed?: () => Promise<string>
}

/** Within this many ms a line shows that it broke; what takes longer is a slow server, which asked twice gets slower. */
const longestBreak = 20_000

/** When the app was last left or taken up again. A phone cuts the lines of an app that rests. */
let leftAt = 0
document.addEventListener('visibilitychange', () => void (leftAt = Date.now()))

let sessionEnded = () => {}

/** What follows when the server has ended the session and the user has read so. */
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
  // What was refused has done nothing, so it can go once more.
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

/** Refused, since the server doesn't know the API code. */
function isShutOut(reply: HttpReply): boolean {
  const body = bodyOf(reply)
  return body !== undefined && !isSuccess(body) && String(body.__msg).includes(shutOut)
}

function judge(reply: HttpReply, { signal, quiet, tellsRefusal }: Options): Body {
  const { status, data } = reply
  const body = bodyOf(reply)
  if (status === 200 && body && isSuccess(body)) return body
  if (signal?.aborted || quiet) throw abandoned()
  if (data === undefined || (status === 200 && !body)) throw noAnswer()
  switch (status) {
    case 200: {
      const refusal = new Refusal(reasonIn(String(body?.__msg ?? '')))
      if (!tellsRefusal) refusal.tell()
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
      throw new Failure(String(body?.message || '请求失败，请重试'))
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
function reasonIn(message: string): string {
  if (message.includes(shutOut)) return '系统部分访问被拒绝，请联系启澜软件'
  const behindCode = message.slice(message.indexOf(')') + 1)
  const text = behindCode.split(')')[0]!
  const whole = !/[(（][^)）]*$/.test(text)
  return (whole ? text : behindCode) || message || '请求失败，请重试'
}
