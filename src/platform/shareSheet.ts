import { copyText } from './clipboard'
import { keepForNow, saveByBrowser } from './files'
import { plainAddress } from './http'
import { onPhone, system } from './phone'

export interface Message {
  title: string
  text: string
}

/** Hands a link to a chat through the phone's share sheet; a browser copies it with its text. */
export async function shareLink(address: string, { title, text }: Message): Promise<void> {
  const url = plainAddress(address)
  const whole = [title, text, url].join('\n')
  if (!onPhone) return copyText(whole)
  const { Share } = await import('@capacitor/share')
  // On an iPhone, chats refuse a link that has a text beside it, without a message.
  await Share.share({ title, dialogTitle: '分享', ...(system === 'ios' ? { url } : { text: whole }) })
}

/** The same with a file, which a browser downloads. It goes without a text, since chats refuse a file with one. */
export async function shareFile(file: Blob, name: string): Promise<void> {
  if (!onPhone) return saveByBrowser(file, name)
  const { Share } = await import('@capacitor/share')
  await Share.share({ dialogTitle: '分享', files: [await keepForNow(file, name)] })
}
