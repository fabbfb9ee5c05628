import { copyText } from './clipboard'
import { keepForNow, saveByBrowser } from './files'
import { onPhone } from './phone'

export interface Message {
  title: string
  text: string
}

/** Hands a link to a chat through the phone's share sheet; a browser copies it with its text. */
export async function shareLink(url: string, { title, text }: Message): Promise<void> {
  if (!onPhone) return copyText(`${title}${text}\n${url}`)
  const { Share } = await import('@capacitor/share')
  await Share.share({ title, text: title + text, url })
}

/** The same with a file, which a browser downloads. */
export async function shareFile(file: Blob, name: string, { title, text }: Message): Promise<void> {
  if (!onPhone) return saveByBrowser(file, name)
  const { Share } = await import('@capacitor/share')
  // Given a text, be it an empty one, some chats take nothing else.
  await Share.share({ title, text: title + text || undefined, files: [await keepForNow(file, name)] })
}
