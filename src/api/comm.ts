import { globalData, sessionSignal } from '@/store/login'
import { Failure, Refusal, noAnswer } from '@/utils/failure'
import { inAnyCase, type Row } from '@/utils/rows'
import { namesParameter } from '@/utils/sql'
import type { Body, Options } from '@/utils/request'
import { unlessAbandoned } from '@/utils/waiting'
import { call, type Access, type CallOptions } from './access'

export type Params = Record<string, string | number>

export interface SqlRun {
  file: string
  type: string
  action_type?: 'exec'
  page?: { type: 1; index: number; size: number }
  rep_params?: Params
}

export interface QueryEnvelope {
  datasource?: string
  response: 'json'
  list: { id: string; sql: SqlRun }[]
}

/** What a change row says of a column: a new value to write, the value that identifies the row, or nothing. */
export type Holder = { newValue: unknown } | { value: unknown } | Record<string, never>

export type ChangeRow = { __type: 'insert' | 'update' | 'delete' } & { [column: string]: Holder | string }

/** The key of a change row, new or not. */
export function keyOf({ FKey }: ChangeRow): string {
  const { newValue, value } = FKey as { newValue?: unknown; value?: unknown }
  return String(newValue ?? value ?? '')
}

export interface ChangeSet {
  __updateTable: string
  __keyFields: string
  __fieldINfo?: Record<string, { type: string }>
  list: ChangeRow[]
}

export interface UpdateEnvelope {
  datasource?: string
  list: ChangeSet[]
}

export interface Result {
  rows: Row[]
  total: number
}

export interface DataReply {
  __result?: number
  __msg?: string
  /** 0 after a run without rows. */
  main?: Result | 0
  main_RecordCount?: number
  [id: string]: unknown
}

/**
 * The options of a query, given as those of `fetch()` are: the signal of whoever waits for the reply, and who tells the
 * user of a failure.
 */
export interface Asker extends Pick<Options, 'signal' | 'quiet' | 'callerTellsRefusal'> {
  /**
   * For lists that the user can do without: what the server refuses comes empty instead of failing. The reasons are
   * collected here, so that queries which share the set tell the user each of them only once.
   */
  refused?: Set<string>
}

/**
 * Files that may change something, though they go through the query route: those of deletion, preparation and login.
 * They aren't sent again when the connection breaks.
 */
const changing = /Delete|ExecTemp|CheckTableFieldState|Login/

async function send(
  route: string,
  envelope: QueryEnvelope | UpdateEnvelope,
  { access = globalData, ...options }: CallOptions = {},
): Promise<DataReply> {
  for (const entry of envelope.list) if ('sql' in entry) checkParams(entry.sql.rep_params)
  const body = { ...envelope, datasource: access.SysVer.FSaleDBInstName }
  const reply = await call(route, body, { access, ...options })
  // A proxy on the way can answer with any JSON. The server's own replies have a result code or, to a query, its rows.
  const hasRows = route === '/api/db_query' && envelope.list.every((entry) => 'id' in entry && entry.id in reply)
  if (!('__result' in reply) && !hasRows) throw noAnswer()
  return reply as DataReply
}

/** No value may name another parameter. Quoted texts never do, but lists of columns are sent as they came. */
function checkParams(params: Params = {}): void {
  for (const name in params) if (namesParameter(String(params[name]))) throw new Failure('参数错误')
}

/** Asks the server for rows. Without a signal of its own, the query ends with the session. */
export function getCommData(envelope: QueryEnvelope, asker: Asker = {}, access?: Access): Promise<DataReply> {
  const { signal = sessionSignal(), refused, quiet, callerTellsRefusal = refused !== undefined } = asker
  const reads = !envelope.list.some(({ sql }) => changing.test(sql.file))
  const options = { signal, quiet, callerTellsRefusal, access, reads }
  const reply = unlessAbandoned(signal, send('/api/db_query', envelope, options))
  return refused ? reply.catch((failure: unknown) => withoutRows(failure, refused)) : reply
}

function withoutRows(failure: unknown, refused: Set<string>): DataReply {
  if (!(failure instanceof Refusal)) throw failure
  if (!refused.has(failure.message)) failure.tell()
  refused.add(failure.message)
  return {}
}

/** Runs what changes the server. It is awaited to its end: an aborted signal only keeps its failure from the user. */
export const setCommData = (envelope: QueryEnvelope, asker?: Asker, access?: Access) =>
  send('/api/db_exec', envelope, { ...asker, access })

/**
 * Sends a change set, or a run through the update route. The request may have arrived twice, and a refusal may concern
 * only the second one, so `outcomeOf()` asks the server before it tells the user.
 */
export const upCommData = (envelope: UpdateEnvelope | QueryEnvelope) =>
  send('/api/db_update', envelope, { callerTellsRefusal: true })

export const envelopeOf = (...runs: SqlRun[]): QueryEnvelope => ({
  response: 'json',
  list: runs.map((sql) => ({ id: 'main', sql })),
})

/** The rows of one SQL file. */
export async function query(
  file: string,
  type: string,
  rep_params?: Params,
  asker?: Asker,
  access?: Access,
): Promise<Row[]> {
  const reply = await getCommData(envelopeOf({ file, type, rep_params }), asker, access)
  return rowsOf(reply)
}

/** One page of an SQL file's rows; the count comes with the first page. */
export async function queryPage(
  file: string,
  type: string,
  page: { index: number; size: number },
  rep_params?: Params,
  asker?: Asker,
): Promise<{ rows: Row[]; count?: number }> {
  const reply = await getCommData(envelopeOf({ file, type, page: { type: 1, ...page }, rep_params }), asker)
  return { rows: rowsOf(reply), count: reply.main_RecordCount }
}

/** Runs an SQL file that returns no rows. */
export const run = (file: string, type: string, rep_params?: Params, asker?: Asker, access?: Access) =>
  setCommData(envelopeOf({ file, type, action_type: 'exec', rep_params }), asker, access)

/** The same for a change that the user makes: `outcomeOf()` tells him whether it was done. */
export const runChange = (file: string, type: string, rep_params?: Params) =>
  run(file, type, rep_params, { callerTellsRefusal: true })

/** The same through the update route, as audits and closings go. */
export const runUpdate = (file: string, type: string, rep_params?: Params) =>
  upCommData(envelopeOf({ file, type, action_type: 'exec', rep_params }))

export const rowsOf = ({ main }: DataReply): Row[] => (main && Array.isArray(main.rows) ? inAnyCase(main.rows) : [])

/** The server's empty date, which a wrong rule puts into its numbers. */
const emptyDate = /1899-?12-?30/

/** A proxy on the way may answer with a `code`, too, such as 403 or 40301, but with a text beside it. */
function isNumberReply(reply: Body): boolean {
  const { code } = reply
  if ('__result' in reply || code === null || typeof code === 'string') return true
  return typeof code === 'number' && code > 999 && Object.keys(reply).length === 1
}

/** The next number of a rule, or why the rule gives none. */
export async function makeCode(id: string): Promise<{ code: string } | { refusal: string }> {
  const datasourceid = globalData.SysVer.FSaleDBInstName
  const reply = await call('/api/vtAPI/makecode', { datasourceid, id, isApplyUpdate: true })
  if (!isNumberReply(reply)) throw noAnswer()
  const code = String(reply.code ?? '')
  if (code.length <= 3 || emptyDate.test(code)) return { refusal: '该单据的编辑规则存在问题, 请检查' }
  return { code }
}

/** A record key: a version-4 identifier in braces. (`crypto.randomUUID` is missing in some web views.) */
export function getUUID(): string {
  const random = crypto.getRandomValues(new Uint8Array(36))
  return '{xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx}'.replace(/[xy]/g, (letter, at: number) => {
    const digit = random[at % 36]! % 16
    return (letter === 'x' ? digit : 8 + (digit % 4)).toString(16)
  })
}

/** The time stamp of saved rows: 2024-03-05 9:5:07. */
export function getNowTime(): string {
  const now = new Date()
  const two = (n: number) => String(n).padStart(2, '0')
  const date = `${now.getFullYear()}-${two(now.getMonth() + 1)}-${two(now.getDate())}`
  return `${date} ${now.getHours()}:${now.getMinutes()}:${two(now.getSeconds())}`
}
