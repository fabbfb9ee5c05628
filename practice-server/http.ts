/*
 * Gathers a request's body in memory under a size limit and sends whole replies with their length,
 * the JSON ones by way of the general sender.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'

const largestBody = 64 * 1024 * 1024

export async function readBody(req: IncomingMessage): Promise<Buffer> {
  const parts: Buffer[] = []
  let size = 0
  for await (const part of req as AsyncIterable<Buffer>) {
    size += part.length
    // Checked before the push, so the parts held stay within 64 MiB.
    if (size > largestBody) throw new Error('请求内容过大')
    parts.push(part)
  }
  return Buffer.concat(parts)
}

export function sendJson(res: ServerResponse, body: unknown): void {
  send(res, 200, 'application/json; charset=utf-8', JSON.stringify(body))
}

export function send(res: ServerResponse, status: number, type: string, body: string | Buffer): void {
  res.writeHead(status, {
    'Content-Type': type,
    'Content-Length': Buffer.byteLength(body),
    'X-Content-Type-Options': 'nosniff',
  })
  res.end(body)
}
