import { exchange } from './http'
import { onPhone, system } from './phone'

interface FileChoice {
  /** Endings and types, as a file input takes them. */
  accept: string
  multiple?: boolean
  camera?: boolean
}

/** The phone's own chooser; nothing chosen gives an empty list. */
export function chooseFiles({ accept, multiple = false, camera = false }: FileChoice): Promise<File[]> {
  return new Promise((resolve) => {
    const input = Object.assign(document.createElement('input'), { type: 'file', accept, multiple, hidden: true })
    if (camera) input.capture = 'environment'
    const done = () => {
      input.remove()
      resolve([...(input.files ?? [])])
    }
    input.addEventListener('change', done)
    input.addEventListener('cancel', done)
    document.body.append(input)
    input.click()
  })
}

/** A server answered a download with something else than the file. */
export class DownloadRefused extends Error {
  constructor(readonly status: number) {
    super(`download answered with status ${status}`)
  }
}

export const download = (url: string): Promise<Blob> =>
  exchange({ url }, (reply) => {
    if (reply.status !== 200) throw new DownloadRefused(reply.status)
    return reply.blob()
  })

/** A name for a file of the device, whatever the text holds. */
export function fileName(text: string, ending: string): string {
  const clean = (part: string) => part.replace(/[\\/:*?"<>|\u0000-\u001f]/g, '').replace(/^[\s.]+|[\s.]+$/g, '')
  // A name may take 255 bytes, and a Chinese character takes three.
  const name = [...clean(text)].slice(0, 70).join('').trimEnd()
  return [name || '文件', clean(ending).slice(0, 16)].filter(Boolean).join('.')
}

/** Opens a file in the phone's viewer; a browser downloads it. */
export async function openFile(file: Blob, name: string): Promise<void> {
  if (!onPhone) return saveByBrowser(file, name)
  const { FileOpener } = await import('@capacitor-community/file-opener')
  await FileOpener.open({ filePath: await keepForNow(file, name) })
}

/** Puts a picture into the phone's album; false when the user decided against it. */
export async function saveToAlbum(picture: Blob, name: string): Promise<boolean> {
  if (!onPhone) {
    saveByBrowser(picture, name)
    return true
  }
  if (system === 'ios') {
    // Here only the system's own sheet adds to the album; closing it counts as an error of its plugin.
    const { Share } = await import('@capacitor/share')
    const files = [await keepForNow(picture, name)]
    const { activityType } = await Share.share({ files }).catch(() => ({ activityType: undefined }))
    return Boolean(activityType?.includes('SaveToCameraRoll'))
  }
  const { Directory, Filesystem } = await import('@capacitor/filesystem')
  const path = `Pictures/启澜手机/${name}`
  const data = await base64(picture)
  await Filesystem.writeFile({ path, directory: Directory.ExternalStorage, data, recursive: true })
  return true
}

/** Writes a file where other apps of the phone may read it until the system clears it away. */
export async function keepForNow(file: Blob, name: string): Promise<string> {
  const { Directory, Filesystem } = await import('@capacitor/filesystem')
  const { uri } = await Filesystem.writeFile({ path: name, directory: Directory.Cache, data: await base64(file) })
  return uri
}

export function saveByBrowser(file: Blob, name: string): void {
  const url = URL.createObjectURL(file)
  Object.assign(document.createElement('a'), { href: url, download: name }).click()
  setTimeout(() => URL.revokeObjectURL(url), 60_000)
}

async function base64(file: Blob): Promise<string> {
  const url = await dataUrl(file)
  return url.slice(url.indexOf(',') + 1)
}

function dataUrl(file: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(String(reader.result))
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(file)
  })
}
