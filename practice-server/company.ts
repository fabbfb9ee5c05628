import { scryptSync } from 'node:crypto'
import type { Database, SqlValue } from 'sql.js'
import { applyChangeSet, type ChangeSet } from './changeSet'
import { fill, Refusal, type Parameters } from './dialect'
import { encodeRow, type Row } from './encoder'
import { findSql, findSummed } from './names'

interface Page {
  index: number
  size: number
}
interface RunEntry {
  id?: string
  sql: { file: string; page?: Page; rep_params?: Parameters }
}
export type Entry = RunEntry | ChangeSet
export type Reply = Record<string, unknown>

// A check refuses or says nothing: as a result it counts as a run without rows.
const isCheck = /^SELECT refuse\(/i

interface Result {
  columns: string[]
  values: SqlValue[][]
}

/** Password digests: practice or not, a password is not kept in the clear. */
export function digest(userCode: string, password: string): string {
  return scryptSync(password, userCode.toLowerCase(), 16, { N: 1024 }).toString('hex')
}

/** Functions that the SQL files use beside SQLite's own. */
export function registerFunctions(db: Database, now: () => Date): void {
  db.create_function('refuse', (text: string) => {
    throw new Refusal(text)
  })
  db.create_function('digest', digest)
  db.create_function('clock', () => {
    const time = now()
    const day = [time.getFullYear(), time.getMonth() + 1, time.getDate()]
    return `${day.map((part) => String(part).padStart(2, '0')).join('-')} ${time.toTimeString().slice(0, 8)}`
  })
}

/** Runs what one request lists, in order and as a whole: the first failure undoes all of it. */
export function answer(db: Database, entries: Entry[], edition = '2262'): Reply {
  const reply: Reply = { __result: 0, __msg: '' }
  db.run('BEGIN')
  try {
    for (const entry of entries) {
      if ('__updateTable' in entry) applyChangeSet(db, entry)
      else Object.assign(reply, run(db, entry, edition))
    }
    db.run('COMMIT')
    return reply
  } catch (error) {
    db.run('ROLLBACK')
    // The client shows what stands between the first and the second bracket.
    return { __result: 1, __msg: `(1)${String((error as Error).message ?? error).replaceAll(')', '）')}` }
  }
}

function run(db: Database, { id = 'main', sql }: RunEntry, edition: string): Reply {
  const named = findSql(sql.file)
  const { statements, constants } = named ?? findSummed(sql.file)
  const parameters = { edition, ...lowerNames(constants), ...lowerNames(sql.rep_params ?? {}) }
  const texts = statements.map((statement) => fill(statement, parameters))
  const last = texts.pop() ?? ''
  if (!named) return rowsOf(id, total(db, last))

  for (const text of texts) execute(db, text)
  const { page } = sql
  if (!page) return rowsOf(id, execute(db, last))

  const [index, size] = [Number(page.index), Number(page.size)]
  if (!(index >= 0 && size > 0)) throw new Refusal('分页参数无效')
  const reply = rowsOf(id, execute(db, `${last} LIMIT ${size} OFFSET ${index * size}`))
  if (index === 0) reply[`${id}_RecordCount`] = execute(db, `SELECT count(*) FROM (${last})`).values[0]?.[0]
  return reply
}

function lowerNames(parameters: Parameters): Parameters {
  return Object.fromEntries(
    Object.entries(parameters).map(([name, value]) => [name.replaceAll('$', '').toLowerCase(), value]),
  )
}

function rowsOf(id: string, { columns, values }: Result): Reply {
  if (!columns.length) return { [id]: 0 }
  const rows: Row[] = values.map((value) => encodeRow(columns, value))
  return { [id]: { rows, total: rows.length } }
}

/** Runs exactly one statement. The driver would drop a second one without a word, so it is refused here. */
function execute(db: Database, text: string): Result {
  const statements = db.iterateStatements(text)
  for (const statement of statements) {
    if (statements.getRemainingSQL().trim()) throw new Refusal('一次只能执行一条语句')
    const columns = isCheck.test(text) ? [] : statement.getColumnNames()
    const values: SqlValue[][] = []
    while (statement.step()) values.push(statement.get())
    return { columns, values }
  }
  return { columns: [], values: [] }
}

/** Adds up the columns of a list that hold numbers. */
function total(db: Database, list: string): Result {
  const { columns } = execute(db, `SELECT * FROM (${list}) LIMIT 0`)
  const sums = columns.map((column) => `sum(CASE WHEN typeof("${column}") IN ('integer', 'real') THEN "${column}" END)`)
  const sum = execute(db, `SELECT ${sums.join(', ')} FROM (${list})`)
  return { columns, values: sum.values }
}
