import { base64 } from './base64'
import { exchange } from './http'
import { onPhone, system } from './phone'

interface FileChoice {
  /** Endings and types, written as for a file input. */
  accept: string
  multiple?: boolean
}

/**
 * Opens the phone's own file chooser. If nothing is chosen, the list is empty; but older phones never answer then, so
 * the app mustn't be masked meanwhile.
 */
export function chooseFiles({ accept, multiple = false }: FileChoice): Promise<File[]> {
  return new Promise((resolve) => {
    const input = Object.assign(document.createElement('input'), { type: 'file', accept, multiple, hidden: true })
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

/** The server answered a download with something other than the file. */
export class DownloadRefused extends Error {
  constructor(readonly status: number) {
    super(`download answered with status ${status}`)
  }
}

/** How long a download may stand still. An iPhone hands over nothing before the whole file has come. */
const silence = system === 'ios' ? 15 * 60_000 : 60_000

/** Downloads a file. That may take as long as data flows, so the user must be able to give it up. */
export const download = (url: string, signal?: AbortSignal): Promise<Blob> =>
  exchange({ url, signal, timeout: silence }, async (reply, flows) => {
    if (reply.status !== 200) throw new DownloadRefused(reply.status)
    const pieces: Uint8Array<ArrayBuffer>[] = []
    const reader = reply.body!.getReader()
    for (let piece = await reader.read(); !piece.done; piece = await reader.read()) {
      pieces.push(piece.value)
      flows()
    }
    return new Blob(pieces, { type: reply.headers.get('Content-Type') ?? '' })
  })

/** Makes a usable file name of any text. (In one with "!", "~" or "'", Android doesn't recognise the type.) */
export function fileName(text: string, ending: string): string {
  const clean = (part: string) => part.replace(/[\\/:*?"<>|!~'\u0000-\u001f]/g, '').replace(/^[\s.]+|[\s.]+$/g, '')
  // A name may take 255 bytes, and a Chinese character takes three.
  const name = [...clean(text)].slice(0, 70).join('').trimEnd()
  // The last part of a long ending says what kind of file it is.
  const whole = clean(ending)
  const type = whole.length > 16 ? whole.slice(whole.lastIndexOf('.') + 1).slice(0, 16) : whole
  return [name || '文件', type].filter(Boolean).join('.')
}

/** Opens a file in the phone's viewer; a browser downloads it. */
export async function openFile(file: Blob, name: string): Promise<void> {
  if (!onPhone) return saveByBrowser(file, name)
  const { FileOpener } = await import('@capacitor-community/file-opener')
  const filePath = await keepForNow(file, name)
  await FileOpener.open({ filePath }).catch((failure: unknown) => {
    // An iPhone shows the usual kinds itself. For others, such as archives, it has to be told to look for an app.
    if (system === 'android') throw failure
    return FileOpener.open({ filePath, openWithDefault: false })
  })
}

/** Puts a picture into the phone's album; a browser downloads it. */
export async function saveToAlbum(picture: Blob, name: string): Promise<void> {
  if (!onPhone) return saveByBrowser(picture, name)
  const { Media } = await import('@capacitor-community/media')
  // Android takes the file's ending from the type. A server may send none, or image/jpg, which Android may not know.
  const type = /^image\/(?!jpg)[\w+]+/.exec(picture.type)?.[0] ?? 'image/jpeg'
  const path = `data:${type};base64,${await base64(picture)}`
  await Media.savePhoto({ path, albumIdentifier: system === 'android' ? await ownAlbum() : undefined })
}

/** The app's own album on Android, for which it needs no permission. */
async function ownAlbum(): Promise<string> {
  const { Media } = await import('@capacitor-community/media')
  const name = '启澜手机'
  // This fails if the album exists. If it fails for another reason, so does the saving after it.
  await Media.createAlbum({ name }).catch(() => {})
  return `${(await Media.getAlbumsPath()).path}/${name}`
}

const piece = 1024 * 1024

/** Writes a file to where other apps of the phone can read it, until the system clears it away. */
export async function keepForNow(file: Blob, name: string): Promise<string> {
  const { Directory, Filesystem } = await import('@capacitor/filesystem')
  // In pieces, because each is copied several times in memory on its way.
  const from = async (at: number) => ({
    path: name,
    directory: Directory.Cache,
    data: await base64(file.slice(at, at + piece)),
  })
  const { uri } = await Filesystem.writeFile(await from(0))
  for (let at = piece; at < file.size; at += piece) await Filesystem.appendFile(await from(at))
  return uri
}

export function saveByBrowser(file: Blob, name: string): void {
  const url = URL.createObjectURL(file)
  Object.assign(document.createElement('a'), { href: url, download: name }).click()
  setTimeout(() => URL.revokeObjectURL(url), 60_000)
}
