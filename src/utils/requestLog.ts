import type { HttpReply } from '@/platform/http'

const rule = '='.repeat(54)
const secret = /pass|authentication|apicode/i

/** `text` is the data as JSON. The caller has it already, and making it again takes time for a long bill. */
export function logRequest(url: string, data: unknown, text: string): void {
  entry(url, data, '■ ++      ', withoutSecrets(data, text))
}

export function logReply(url: string, data: unknown, reply: HttpReply, text: string): void {
  const shown = fileOf(data) === 'Login.sql' ? { status: reply.status } : withoutSecrets(reply, text)
  entry(url, data, '■ <<<<    ', shown)
}

function entry(url: string, data: unknown, marker: string, content: unknown): void {
  const address = url.replace('https://', '').split('?')[0]!
  const route = address.slice(address.lastIndexOf('/') + 1)
  console.log('\n\n')
  console.log([`${rule}[${route}]`, '■', marker + (fileOf(data) ?? address), '■', `${rule}[${route}]`].join('\n'))
  console.log(content)
  console.log('\n\n')
}

function fileOf(data: unknown): string | undefined {
  return (data as { list?: { sql?: { file?: string } }[] } | undefined)?.list?.[0]?.sql?.file
}

/** A copy without passwords, tokens and codes; nothing is copied when there is nothing to hide. */
function withoutSecrets(content: unknown, text: string): unknown {
  if (!secret.test(text)) return content
  return JSON.parse(text, (name, value: unknown) => (secret.test(name) ? undefined : value))
}
