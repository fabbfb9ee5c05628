import { randomUUID } from 'node:crypto'
import { extname } from 'node:path'

interface StoredFile {
  type: string
  bytes: Buffer
}

const types: Record<string, string> = {
  // As some servers have it.
  '.jpg': 'image/jpg',
  '.jpeg': 'image/jpeg',
  '.png': 'image/png',
  '.gif': 'image/gif',
  '.bmp': 'image/bmp',
  '.webp': 'image/webp',
  '.svg': 'image/svg+xml',
  '.pdf': 'application/pdf',
  '.json': 'application/json',
  '.xls': 'application/vnd.ms-excel',
  '.html': 'text/html; charset=utf-8',
}

/**
 * Files live in memory under names of the server's own making, so a client's name never reaches a path. They hold
 * Chinese and a blank, as names given in the ERP itself.
 */
export class FileStore {
  private readonly files = new Map<string, StoredFile>()

  add(clientName: string, bytes: Buffer): string {
    const ending = /^\.\w{1,8}$/.exec(extname(clientName))?.[0].toLowerCase() ?? ''
    const name = `文件 ${randomUUID().replaceAll('-', '')}${ending}`
    this.put(name, bytes)
    return name
  }

  put(name: string, bytes: Buffer): void {
    this.files.set(name, { type: types[extname(name)] ?? 'application/octet-stream', bytes })
  }

  get(name: string): StoredFile | undefined {
    return this.files.get(name)
  }
}

/** The file of the multipart field "filedata". */
export function uploadedFile(contentType: string, body: Buffer): { name: string; bytes: Buffer } | undefined {
  const boundary = /boundary="?([^";]+)"?/i.exec(contentType)?.[1]
  if (!boundary) return undefined
  const mark = Buffer.from(`\r\n--${boundary}`)
  // The first boundary has no line break before it.
  const parts = Buffer.concat([Buffer.from('\r\n'), body])
  let start = parts.indexOf(mark)
  while (start >= 0) {
    const end = parts.indexOf(mark, start + mark.length)
    const blank = parts.indexOf('\r\n\r\n', start)
    if (end < 0 || blank < 0) return undefined
    const header = parts.subarray(start + mark.length, blank).toString()
    if (/\bname="?filedata"?/.test(header)) {
      return { name: /filename="([^"]*)"/.exec(header)?.[1] ?? '', bytes: parts.subarray(blank + 4, end) }
    }
    start = end
  }
  return undefined
}
