import { send } from '@/platform/http'
import { onPhone } from '@/platform/phone'
import { compressed, UnusableFile } from '@/platform/pictures'
import { globalData } from '@/store/login'

/** The account set's file service; it wants no API code. */
export const fileHost = () => `https://${globalData.SysVer.FSaleHost}:${globalData.SysVer.FSalePort}`

/** The address of a stored picture or document, whatever signs its name holds. */
export const fileAddress = (stored: string) =>
  `${fileHost()}/image/${stored.split('/').map(encodeURIComponent).join('/')}`

/** The address from which the file is downloaded. */
export const downloadAddress = (stored: string) =>
  `${fileHost()}/api/filesvr/get?file=${encodeURIComponent(stored)}&type=image&down=1`

interface StoredFile {
  /** The name that the server gave it. */
  file: string
  /** Its path on the server. */
  url: string
}

const megabyte = 1024 * 1024
/** On its way through a phone's HTTP client a file takes about six times its size in memory. */
const largest = onPhone ? 20 : 50

/** Android garbles all but ASCII in the name, and the server keeps only its ending. */
const plainName = ({ name }: File) => `file${/\.[a-z\d]+$/i.exec(name)?.[0] ?? ''}`

export async function upload(file: File, type: 'image' | 'files'): Promise<StoredFile> {
  if (file.size > largest * megabyte) throw new UnusableFile(`文件超过${largest}MB，无法上传`)
  const body = new FormData()
  body.append('filedata', file, plainName(file))
  const url = `${fileHost()}/api/filesvr/upload?randfile=1&type=${type}`
  const { status, data } = await send({ url, method: 'POST', body })
  const reply = (typeof data === 'object' && data !== null ? data : {}) as Record<string, unknown>
  const isStored = status === 200 && String(reply.__result) === '0' && reply.file
  if (!isStored) throw new Error(`upload refused with status ${status}`)
  return { file: String(reply.file), url: String(reply.url ?? '') }
}

export const uploadPicture = async (photo: File, formats?: readonly string[]) =>
  upload(await compressed(photo, formats), 'image')

/** What to tell of a failed upload: why the file is of no use, else the caller's words. */
export function uploadFailure(failure: unknown, otherwise: string): string {
  console.error('upload', failure)
  return failure instanceof UnusableFile ? failure.message : otherwise
}
