import { request as requestHttps } from 'node:https'
import type { IncomingMessage, ServerResponse } from 'node:http'
import type { Installation } from '../src/platform/installation.ts'

type Handler = (req: IncomingMessage, res: ServerResponse) => void

/** The host of the practice company, which lives in this process. */
const practiceHost = 'practice.localhost:443'

/** Milliseconds of silence before the terminal tells of it; the app waits longer. */
const patience = 20_000

/** Anybody can upload a page to a server; under the policy "sandbox" it doesn't run as the app's own. */
const policy = 'content-security-policy'

/** The servers that an installation names, as host:port. */
export function hostsOf({ accountSets, share }: Installation): Set<string> {
  const hosts = accountSets.map((set) => `${set.FSaleHost}:${set.FSalePort}`)
  const shareHost = /^https:\/\/([^/]+)/.exec(share.address)?.[1]
  if (shareHost) hosts.push(withPort(shareHost))
  return new Set(hosts)
}

const withPort = (host: string) => (/:\d+$/.test(host) ? host : `${host}:443`)

/**
 * Browsers refuse calls to servers that don't expect them, so the page's own origin passes them on:
 * "/gateway/host:port/route" goes to "https://host:port/route", for the installation's servers alone.
 * Status and body pass unchanged; an answer that doesn't come is one that breaks off, as it would be on a phone.
 */
export function gateway(hosts: Set<string>, practice: Handler): Handler {
  return (req, res) => {
    const [, host = '', route = '/'] = /^\/gateway\/([^/]+)(\/.*)?$/.exec(req.url ?? '') ?? []
    const address = withPort(host)
    if (!isOwnPage(req) || !hosts.has(address)) {
      res.statusCode = 403
      return void res.end()
    }
    res.setHeader(policy, 'sandbox')
    if (address === practiceHost) {
      req.url = route
      return practice(req, res)
    }
    const [hostname, port] = address.split(':')
    const { host: _host, origin: _origin, referer: _referer, cookie: _cookie, ...headers } = req.headers
    // The terminal gets the server and the reason, but no address, which may hold keys.
    const tell = (reason: string) => console.error(`${address}: ${reason}`)
    const request = { hostname, port, path: route, method: req.method, headers, timeout: patience }
    const onward = requestHttps(request, (reply) => {
      // Pictures that a server lacks are no failure.
      if (req.method === 'POST' && reply.statusCode! >= 400) tell(`answered with status ${reply.statusCode}`)
      const { [policy]: _policy, ...replyHeaders } = reply.headers
      res.writeHead(reply.statusCode ?? 500, replyHeaders).flushHeaders()
      reply.pipe(res).on('error', () => reply.destroy())
      reply.on('error', () => res.destroy())
    })
    onward.on('timeout', () => tell(`no answer for ${patience / 1000} seconds`))
    onward.on('error', (error: NodeJS.ErrnoException) => {
      // A page that gave up has ended the request itself.
      if (!res.closed) tell(error.code === 'EPROTO' ? 'this port speaks no https' : error.message || error.code!)
      // The browser must get something first. Otherwise it sends the request again by itself, and saves twice.
      if (!res.headersSent) res.writeHead(502, { 'Content-Length': 1 }).flushHeaders()
      res.destroy()
    })
    res.on('close', () => onward.destroy())
    req.pipe(onward)
  }
}

/** Pages of other sites that happen to be open in the same browser get nothing. */
function isOwnPage({ headers }: IncomingMessage): boolean {
  const { origin, host, 'sec-fetch-site': site } = headers
  // To addresses such as 0.0.0.0 a browser names no site, but with every write the origin.
  if (origin !== undefined && origin !== `http://${host}` && origin !== `https://${host}`) return false
  return site === undefined || site === 'same-origin' || site === 'none'
}
