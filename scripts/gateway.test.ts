/*
 * Runs the gateway between a client and real servers on local ports, with plain HTTP in place of
 * HTTPS. One server echoes what reaches it, and one port has nobody listening. The servers start
 * while the module loads, because the installation and the table of cases need their port numbers.
 */
import { once } from 'node:events'
import { createServer, request, type IncomingMessage, type RequestListener, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { text } from 'node:stream/consumers'
import { afterAll, expect, test, vi } from 'vitest'
import { gateway, hostsOf } from './gateway'
import { practice } from './installation.mjs'

// The servers of this test speak without a certificate.
vi.mock('node:https', () => ({ default: { request } }))

/**
 * Keeps the gateway's messages out of the test output and records them for comparison.
 */
const told = vi.spyOn(console, 'error').mockImplementation(() => {})

const servers: Server[] = []
afterAll(() => servers.forEach((server) => server.close()))

async function listen(handle: RequestListener): Promise<number> {
  const server = createServer(handle)
  servers.push(server)
  // Port 0 lets the system choose a free one, which can be read only once the server listens.
  await new Promise<void>((done) => server.listen(0, '127.0.0.1', done))
  return (server.address() as AddressInfo).port
}

/**
 * Echoes method, route and body, so an answer shows what was passed on. The status 504 proves that
 * failures pass unchanged, and the policy is there to be replaced by the gateway.
 */
const dataServer = await listen((req, res) => {
  res.writeHead(504, { 'Content-Type': 'text/plain', 'Content-Security-Policy': 'default-src *' })
  res.write(`${req.method} ${req.url} `)
  req.pipe(res)
})
const deserted = await listen(() => {})
// Closing the server frees its port, so connections are refused. It must directly follow the
// `listen` above, as `pop` takes the latest server, and it spares `afterAll` from closing it
// twice.
await new Promise((done) => servers.pop()!.close(done))

const installation = {
  ...practice,
  accountSets: [dataServer, deserted].map((port) => ({
    ...practice.accountSets[0]!,
    FSaleHost: '127.0.0.1',
    FSalePort: String(port),
  })),
  share: { address: 'https://share.example', appId: '', appKey: '' },
}
/**
 * The handler for the practice company does nothing, as no case here addresses that host.
 */
const port = await listen(gateway(hostsOf(installation), () => {}))

const ask = (path: string, headers = {}) =>
  new Promise<string>((answer) => {
    // Answers with status and body in one text, such as "403 " for a refusal with an empty body.
    // When the connection closes before the promised length has come, reading fails and the fixed
    // phrase stands in.
    const call = request({ port, host: '127.0.0.1', method: 'POST', path: `/gateway/${path}`, headers }, (reply) =>
      answer(
        text(reply).then(
          (body) => `${reply.statusCode} ${body}`,
          () => 'an answer that breaks off',
        ),
      ),
    )
    call.end('{"a":1}')
  })

test.each([
  [
    'a configured server answers with its own status and body',
    `127.0.0.1:${dataServer}/api/db_query?a=b`,
    {},
    '504 POST /api/db_query?a=b {"a":1}',
  ],
  ['one out of reach gives half an answer', `127.0.0.1:${deserted}/api/db_query`, {}, 'an answer that breaks off'],
  ['another server is not asked', 'localhost:443/', {}, '403 '],
  ['nor is any for the page of another site', `127.0.0.1:${dataServer}/`, { 'Sec-Fetch-Site': 'cross-site' }, '403 '],
  ['nor for one that only its origin gives away', `127.0.0.1:${dataServer}/`, { Origin: 'http://127.0.0.1:1' }, '403 '],
  ['nor for one that hides its origin', `127.0.0.1:${dataServer}/`, { Origin: 'null' }, '403 '],
  ['the own page is served', `127.0.0.1:${dataServer}/`, { Origin: `http://127.0.0.1:${port}` }, '504 POST / {"a":1}'],
])('%s', async (_, path, headers, answer) => {
  // The origin is compared with the Host header, which holds the gateway's port: the same address
  // with port 1 is refused, with the gateway's own port it passes.
  expect(await ask(path, headers)).toBe(answer)
})

test('the terminal tells of a server that fails, without what the address holds', async () => {
  // The cases above have left messages of their own.
  told.mockClear()
  await ask(`127.0.0.1:${deserted}/api/db_query?apicode=secret`)
  await ask(`127.0.0.1:${dataServer}/api/db_query?apicode=secret`)
  expect(told.mock.calls).toEqual([
    [`127.0.0.1:${deserted}: connect ECONNREFUSED 127.0.0.1:${deserted}`],
    [`127.0.0.1:${dataServer}: answered with status 504`],
  ])
})

test('a page from a server runs nothing here, whatever that server allows', async () => {
  const call = request({ port, host: '127.0.0.1', path: `/gateway/127.0.0.1:${dataServer}/a.html` }).end()
  const [reply] = (await once(call, 'response')) as [IncomingMessage]
  // The exact match also shows that the server's `default-src *` is gone. `resume` discards the
  // body, so that the reply can finish.
  expect(reply.resume().headers['content-security-policy']).toBe('sandbox')
})

test('the share service is reached at the port of its address', () => {
  // The address names no port, so 443 is added.
  expect(hostsOf(installation)).toContain('share.example:443')
})
