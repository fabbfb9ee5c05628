import type { System } from './nativeSide'

interface Sent {
  title?: string
  text?: string
  url?: string
  files?: string[]
}

/** What a message in a chat is: a text, a link, or a file with its type as far as the phone knows it. */
type Message = { text: string } | { link: string } | { file: string; type: string }

const types: Record<string, string> = { png: 'image/png', jpg: 'image/jpeg', svg: 'image/svg+xml' }

/** Plays the share sheet, as the plugin has it, and the chat that the user sends to. */
export function chatSide(system: System) {
  const got: Message[] = []

  function share({ text, url, files = [] }: Sent): object {
    if (text === undefined && url === undefined && !files.length)
      throw new Error('Must provide at least url, text or files')
    const messages = system === 'ios' ? itemsOf(text, url, files) : intentOf(text, url, files)
    // On an iPhone the chat refuses a text, and a file or link with one beside it, and says nothing of that.
    if (system === 'android' || (messages.length === 1 && !('text' in messages[0]!))) got.push(...messages)
    return {}
  }

  return { share, got }
}

/** An address that the phone can't read is left out. */
function itemsOf(text: string | undefined, url: string | undefined, files: string[]): Message[] {
  return [
    ...(text === undefined ? [] : [{ text }]),
    ...(url && isAddress(url) ? [{ link: url }] : []),
    ...files.map((file) => ({ file: nameOf(file), type: types[file.split('.').pop()!]! })),
  ]
}

/** Up to iOS 16. */
export const isAddress = (text: string) => !/[^!-~]|["<>\\^`{|}]/.test(text)

/** One message: with a text, be it an empty one, chats take nothing else. */
function intentOf(text: string | undefined, url: string | undefined, [file]: string[]): Message[] {
  if (!file || text !== undefined) return [{ text: [text, url].filter(Boolean).join(' ') }]
  // Android reads no type from a name with other signs.
  const ending = /\/[\w.\-()%]+\.(\w+)$/.exec(file)?.[1]
  return [{ file: nameOf(file), type: types[ending ?? ''] ?? '*/*' }]
}

const nameOf = (file: string) => decodeURIComponent(file.split('/').pop()!)
