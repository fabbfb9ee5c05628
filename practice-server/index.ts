/*
 * Serves a practice company over HTTP, all requests working on one shared company object, so what
 * one request changes the next one sees. GET and HEAD requests go straight to a page or a stored
 * file; for other methods the body is read first and the path picks the route. The upload, legacy
 * report, sharing and handshake routes are settled first; the rest need a known account set, and
 * an API code where the set asks for one.
 */
import { randomUUID } from 'node:crypto'
import type { IncomingMessage, ServerResponse } from 'node:http'
import type { Database } from 'sql.js'
import { nextCode } from './billNumber'
import { answer, dropTempTables, type Entry, type Reply } from './company'
import { FileStore, uploadedFile } from './files'
import type { Habit } from './habits'
import { readBody, send, sendJson } from './http'
import { installation } from './installation'
import { legacyReport } from './legacy'
import { holdBack, paces, type Pace } from './pace'
import { openCompany } from './seed'
import { shareDocument } from './share'

interface PracticeServer {
  /** Answers every route of the data server and of the share service. */
  handle(req: IncomingMessage, res: ServerResponse): void
  /** Forgets the API codes and temporary tables. */
  restart(): void
}

export interface Options {
  /** The company's time at its start; it goes on from there. */
  today?: Date
  /** How many customers the company has. */
  customers?: number
  /** Ways of its own, of which it may get and lose some while it runs. */
  habits?: Habit[]
  /** Without one, each reply comes at once. */
  pace?: Pace
}

const refused = (text: string): Reply => ({ __result: 1, __msg: `(1)${text}` })

export async function practiceServer({ today, customers, habits = [], pace }: Options = {}): Promise<PracticeServer> {
  // The offset is taken once, so the clock keeps running: a start one hour ahead of real time
  // stays one hour ahead.
  const shift = today ? today.getTime() - Date.now() : 0
  const now = () => new Date(Date.now() + shift)
  const files = new FileStore()
  // The habits array is passed on by reference, so a caller that changes its own array changes the
  // running company.
  const company = { db: await openCompany(now, files, customers), now, files, habits, apiCodes: new Set<string>() }
  const inPace = pace && paces[pace]()
  return {
    handle(req, res) {
      if (inPace && req.method === 'POST') holdBack(res, inPace)
      route(company, req, res).catch((error: unknown) => {
        // Once the headers are out the reply can't be replaced, so a late error is dropped. A body
        // that is too large or isn't JSON ends here too. Closing brackets become full-width, which
        // leaves the one after the 1 as the message's only ASCII one.
        if (!res.headersSent) sendJson(res, refused(`服务器错误：${String(error).replaceAll(')', '）')}`))
      })
    },
    restart() {
      company.apiCodes.clear()
      dropTempTables(company.db)
    },
  }
}

interface Company {
  db: Database
  now: () => Date
  files: FileStore
  habits: Habit[]
  apiCodes: Set<string>
}

async function route(company: Company, req: IncomingMessage, res: ServerResponse): Promise<void> {
  const url = new URL(req.url ?? '/', 'http://practice.localhost')
  const path = url.pathname
  if (req.method === 'GET' || req.method === 'HEAD') return serve(company, url, res)
  const body = await readBody(req)

  // This route and the next come before JSON.parse, because their bodies are an upload and a form.
  if (path === '/api/filesvr/upload') {
    const file = uploadedFile(req.headers['content-type'] ?? '', body)
    if (!file) return sendJson(res, refused('没有收到文件'))
    const name = company.files.add(file.name, file.bytes)
    return sendJson(res, { __result: 0, __msg: '', file: name, url: `/image/${name}` })
  }
  if (path.startsWith('/HYSKP/')) {
    return sendJson(res, legacyReport(company.db, path, new URLSearchParams(body.toString())))
  }

  const request = JSON.parse(body.toString() || '{}') as Record<string, unknown>
  if (path === '/update') return sendJson(res, shareDocument(company, url.searchParams, request))
  if (path === '/api/dssAuthentication/shake') return sendJson(res, shake(company, request.authentication))

  const source = request.datasource ?? request.datasourceid
  const set = installation.accountSets.find((each) => each.FSaleDBInstName === source)
  if (!set) return sendJson(res, refused(`没有数据源 ${String(source)}`))
  const apicode = url.searchParams.get('apicode') ?? ''
  // A code that is sent must be known even where the set asks for none.
  if ((set.FAuthenTication || apicode) && !company.apiCodes.has(apicode)) {
    return sendJson(res, refused('[403]接口代码无效'))
  }
  if (path === '/api/vtAPI/makecode') {
    return sendJson(res, { code: nextCode(company.db, String(request.id), company.now()) })
  }
  if (/^\/api\/db_(query|exec|update)$/.test(path)) {
    return sendJson(
      res,
      answer(company.db, (request.list ?? []) as Entry[], { edition: set.FVerId, habits: company.habits }),
    )
  }
  send(res, 404, 'application/json; charset=utf-8', JSON.stringify({ message: '没有这个地址' }))
}

function serve({ files }: Company, url: URL, res: ServerResponse): void {
  if (url.pathname === '/privacy') {
    return send(
      res,
      200,
      'text/html; charset=utf-8',
      `<!doctype html><html lang="zh-CN"><meta charset="utf-8">
<meta name="viewport" content="width=device-width"><title>隐私政策</title>
<h1>隐私政策</h1><p>这里是练习环境。录入的资料只保存在本机内存中，服务停止后即被清除，不会发送到任何地方。</p></html>`,
    )
  }
  // searchParams has already decoded the file parameter, while the image path still needs
  // decoding. A malformed escape throws and ends in the error reply of handle().
  const name =
    url.pathname === '/api/filesvr/get'
      ? (url.searchParams.get('file') ?? '')
      : decodeURIComponent(/^\/image\/([^/]+)$/.exec(url.pathname)?.[1] ?? '')
  const file = files.get(name)
  if (file) send(res, 200, file.type, file.bytes)
  else send(res, 404, 'text/plain; charset=utf-8', '没有这个文件')
}

/** The handshake of account sets that ask for an API code. */
function shake({ apiCodes }: Company, token: unknown): Reply {
  // The empty token is refused first, or it would match an account set that has no token.
  if (!token || !installation.accountSets.some((set) => set.FAuthenTication === token)) return refused('[403]认证失败')
  // A UUID without its hyphens, 32 hex digits, valid until restart() clears the set.
  const apicode = randomUUID().replaceAll('-', '')
  apiCodes.add(apicode)
  return { apicode }
}
