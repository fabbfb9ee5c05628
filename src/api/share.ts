import { hmac } from '@noble/hashes/hmac.js'
import { sha1 } from '@noble/hashes/legacy.js'
import { utf8ToBytes } from '@noble/hashes/utils.js'
import { installation } from '@/platform/installation'
import { globalData } from '@/store/login'
import { useSystemSetting } from '@/store/systemSetting'
import { Refusal, timedOut } from '@/utils/failure'
import { post } from '@/utils/request'

export interface ShareReply {
  /** 0 on success. */
  code?: number
  /** The document's address. */
  file?: string
  msg?: string
}

/** HMAC-SHA1 in Base64; the key counts as text, not as the bytes that its digits spell. */
export const Hmacstr = (text: string, key: string) =>
  btoa(String.fromCharCode(...hmac(sha1, utf8ToBytes(key), utf8ToBytes(text))))

/** Has the share service make a document of a bill, or of a statement when there are dates. */
export async function share(
  filetype: string,
  formkey: string,
  moduleindex: string,
  startdate?: string,
  enddate?: string,
  signal?: AbortSignal,
): Promise<ShareReply> {
  const { address, appId, appKey } = installation.share
  const timestamp = String(Date.now()).slice(0, 10)
  const sign = Hmacstr(appId + timestamp, appKey)
  const url = `${address}/update?appid=${appId}&appkey=${appKey}&timestamp=${timestamp}&sign=${sign}`
  const { FSaleDBName, FRuiTanIp, FSharePort } = globalData.SysVer
  const envelope = {
    main: FSaleDBName,
    moduleindex,
    filetype,
    ip: FRuiTanIp,
    port: FSharePort,
    formkey: formkey || "''",
    ...(startdate && { startdate: withTime(startdate, '00:00:01') }),
    ...(enddate && { enddate: withTime(enddate, '23:59:59') }),
  }
  console.log('分享参数: ', envelope)
  const timeout = useSystemSetting().shareTimeout * 1000
  const started = performance.now()
  try {
    return await post(url, envelope, { timeout, signal })
  } catch (failure) {
    // The user has set how long to wait. Once that has passed, he reads the same as after the service's own time-out.
    const hasTimedOut = performance.now() - started >= timeout
    throw hasTimedOut && !(failure instanceof Refusal) ? timedOut() : failure
  }
}

const withTime = (date: string, time: string) => (date.includes(' ') ? date : `${date} ${time}`)
