/*
 * Puts a practice company behind a real HTTP server and wraps its routes in short calls. They
 * build on each other: send moves bytes, post adds JSON, ask the data source, run a single SQL
 * file under the id "main", and rows takes the rows out of that reply. A refusal comes back as a
 * reply with its __result, except from rows and report, which throw. Call close when done, or the
 * server goes on listening.
 */
import { createServer, request } from 'node:http'
import type { AddressInfo } from 'node:net'
import { practiceServer, type Options } from './index'
import type { Entry, Reply } from './company'
import { contractOf } from './contract'
import type { Parameters } from './dialect'

type Row = Record<string, string | number | null>

/** A fresh company behind a port of its own, as tests ask it. */
export async function openClient({ habits = [], ...options }: Options = {}) {
  const company = await practiceServer({ habits, ...options })
  const server = createServer(company.handle)
  await new Promise<void>((done) => {
    // Port 0 lets the system pick a free one, so clients can run side by side. The address can be
    // read only once the server listens.
    server.listen(0, '127.0.0.1', done)
  })
  const address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`

  /** Plain HTTP, since the browser that tests imitate would ask for permission first. */
  const send = (method: string, path: string, body?: string | Buffer, headers = {}): Promise<Buffer> =>
    new Promise((done, fail) => {
      request(address + path, { method, headers }, (reply) => {
        const parts: Buffer[] = []
        reply
          .on('data', (part: Buffer) => parts.push(part))
          .on('end', () => {
            // Joined before anyone decodes them, since a Chinese character can be split between
            // two chunks.
            done(Buffer.concat(parts))
          })
      })
        .on('error', fail)
        .end(body)
    })
  const post = async (path: string, body: unknown): Promise<Reply> =>
    JSON.parse((await send('POST', path, JSON.stringify(body))).toString()) as Reply
  const ask = (route: string, list: unknown[], datasource = 'jincheng2262') =>
    post(`/api/db_${route}`, { datasource, response: 'json', list })
  // The server refuses a type that the file's contract doesn't list, so the first one listed is
  // sent.
  const run = (file: string, rep_params: Parameters = {}, page?: { index: number; size: number }) =>
    ask('query', [{ id: 'main', sql: { file, type: contractOf(file)?.types[0], rep_params, page } }])
  async function rows(file: string, parameters?: Parameters): Promise<Row[]> {
    const reply = await run(file, parameters)
    if (reply.__result !== 0) throw new Error(`${file}: ${String(reply.__msg)}`)
    return (reply.main as { rows: Row[] }).rows
  }

  return {
    habits,
    restart: company.restart,
    send,
    post,
    ask,
    run,
    update: (...list: Entry[]) => ask('update', list),
    rows,
    /** A file by its name without ending, with what it takes of all these parameters. */
    report(stem: string, given: Parameters = {}): Promise<Row[]> {
      // The server refuses parameters that a file doesn't know, so one set can serve several
      // reports and each gets its share. A stem without a contract is asked for as it stands, with
      // no parameters.
      const { names: [file = stem] = [], parameters = [] } = contractOf(stem) ?? {}
      return rows(file, Object.fromEntries(Object.entries(given).filter(([name]) => parameters.includes(name))))
    },
    close: () =>
      new Promise((done) => {
        server.close(done)
      }),
  }
}
