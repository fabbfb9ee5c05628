import { randomUUID } from 'node:crypto'
import { extname } from 'node:path'

export interface StoredFile { type: string; bytes: Buffer }

const types: Record<string, string> = {
  '.jpg': 'image/jpeg', '.jpeg': 'image/jpeg', '.png': 'image/png', '.gif': 'image/gif', '.bmp': 'image/bmp',
  '.webp': 'image/webp', '.svg': 'image/svg+xml', '.pdf': 'application/pdf', '.json': 'application/json',
  '.xls': 'application/vnd.ms-excel', '.html': 'text/html; charset=utf-8',
}

/** Files live in memory under names of the server's own making, so a client's name never reaches a path. */
export class FileStore {
  private readonly files = new Map<string, StoredFile>()

  add(clientName: string, bytes: Buffer): string {
    const ending = /^\.\w{1,8}$/.exec(extname(clientName))?.[0].toLowerCase() ?? ''
    const name = randomUUID().replaceAll('-', '') + ending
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
export async function uploadedFile(contentType: string, body: Buffer): Promise<{ name: string; bytes: Buffer } | undefined> {
  const form = await new Response(new Uint8Array(body), { headers: { 'Content-Type': contentType } }).formData()
  const file = form.get('filedata')
  if (!file || typeof file === 'string') return undefined
  return { name: file.name, bytes: Buffer.from(await file.arrayBuffer()) }
}
