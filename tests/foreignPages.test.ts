/*
 * Checks two borders the browser keeps for the app: between origins, and around uploaded pages.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openPhone, type Phone } from './phone'

let phone: Phone
let app: string
beforeAll(async () => {
  phone = await openPhone()
  app = new URL(phone.page.url()).origin
})
afterAll(() => phone.close())

test('a page on another port of this machine cannot read the installation', async () => {
  const neighbour = createServer((_req, res) => res.end('<!doctype html>'))
  // Port 0 lets the system pick a free one. Another port is another origin, even on the same
  // machine.
  await new Promise<void>((done) => neighbour.listen(0, '127.0.0.1', done))
  await phone.page.goto(`http://127.0.0.1:${(neighbour.address() as AddressInfo).port}`)
  // The page is loaded by now and lives on without its server.
  neighbour.close()
  await expect(phone.page.evaluate((url) => fetch(url), `${app}/installation.json`)).rejects.toThrow('Failed to fetch')
})

test('an uploaded page is shown, but its scripts do not run', async () => {
  const server = `${app}/gateway/practice.localhost`
  const body = new FormData()
  body.append('filedata', new Blob(['<p>still</p><script>document.body.append("run")</script>']), 'a.html')
  const reply = await fetch(`${server}/api/filesvr/upload`, { method: 'POST', body })
  const { url } = (await reply.json()) as { url: string }
  await phone.page.goto(server + url)
  // The text must match as a whole: had the script run, "run" would follow.
  expect(await phone.page.innerText('body')).toBe('still')
})
