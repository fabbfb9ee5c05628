import { scryptSync } from 'node:crypto'
import type { Database, SqlValue } from 'sql.js'
import { applyChangeSet, type ChangeSet } from './changeSet'
import { keptBy, namesOf, type Asked } from './contract'
import { fill, like, Refusal, type Parameters } from './dialect'
import { encodeRow, type Row } from './encoder'
import type { Habit } from './habits'
import { findSql, findSummed } from './names'

interface Page {
  index: number
  size: number
}
interface RunEntry {
  id?: string
  sql: Asked & { page?: Page }
}
export type Entry = RunEntry | ChangeSet
export type Reply = Record<string, unknown>

// A check refuses or says nothing: as a result it counts as a run without rows.
const isCheck = /^SELECT refuse\(/i

/** The company that answers. */
interface Manner {
  edition?: string
  /** None, unless a test wants a company with ways of its own. */
  habits?: readonly Habit[]
  /** Its own services may run any file, and get all that it finds. */
  isOwn?: boolean
}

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
  db.create_function('like', like)
  db.create_function('digest', digest)
  db.create_function('clock', () => {
    const time = now()
    const day = [time.getFullYear(), time.getMonth() + 1, time.getDate()]
    return `${day.map((part) => String(part).padStart(2, '0')).join('-')} ${time.toTimeString().slice(0, 8)}`
  })
}

/** Runs what one request lists, in order and as a whole: the first failure undoes all of it. */
export function answer(db: Database, entries: Entry[], manner: Manner = {}): Reply {
  const reply: Reply = { __result: 0, __msg: '' }
  db.run('BEGIN')
  try {
    for (const entry of entries) {
      if ('__updateTable' in entry) applyChangeSet(db, entry, manner.habits)
      else Object.assign(reply, run(db, entry, manner))
    }
    db.run('COMMIT')
    return reply
  } catch (error) {
    db.run('ROLLBACK')
    // The client shows what stands between the first and the second bracket.
    return { __result: 1, __msg: `(1)${String((error as Error).message ?? error).replaceAll(')', '）')}` }
  }
}

function run(db: Database, { id = 'main', sql }: RunEntry, { edition = '2262', habits = [], isOwn }: Manner): Reply {
  const { file, page, rep_params = {} } = sql
  if (habits.some(({ lacks }) => lacks?.(file))) throw new Refusal(`服务器没有文件 ${file}`)
  const contract = isOwn ? undefined : keptBy(sql)
  const tellsMore = habits.some((habit) => habit.tellsMore)
  const named = findSql(file)
  const { statements, constants } = named ?? findSummed(file)
  const parameters = { edition, ...lowerNames(constants), ...lowerNames(rep_params) }
  const read = (text: string) => habits.reduce((sent, { reads }) => reads?.(sent) ?? sent, text)
  const texts = statements.map((statement) => read(fill(statement, parameters)))
  const last = texts.pop() ?? ''

  const rowsOf = ({ columns, values }: Result): Reply => {
    if (!columns.length) return { [id]: 0 }
    const names = contract ? namesOf(contract, columns, tellsMore) : columns
    const found = values.map((value) => encodeRow(names, value))
    const rows = habits.reduce<Row[]>((all, { gives }) => gives?.(all, file) ?? all, found)
    return { [id]: { rows, total: rows.length } }
  }
  if (!named) return rowsOf(total(db, last))

  for (const text of texts) execute(db, text)
  if (!page) return rowsOf(execute(db, last))

  const [index, size] = [Number(page.index), Number(page.size)]
  if (!(index >= 0 && size > 0)) throw new Refusal('分页参数无效')
  const reply = rowsOf(execute(db, `${last} LIMIT ${size} OFFSET ${index * size}`))
  if (index === 0) reply[`${id}_RecordCount`] = execute(db, `SELECT count(*) FROM (${last})`).values[0]?.[0]
  return reply
}

function lowerNames(parameters: Parameters): Parameters {
  return Object.fromEntries(
    Object.entries(parameters).map(([name, value]) => [name.replaceAll('$', '').toLowerCase(), value]),
  )
}

export function dropTempTables(db: Database): void {
  const [found] = db.exec("SELECT name FROM sqlite_master WHERE name LIKE '##%'")
  for (const [name] of found?.values ?? []) db.run(`DROP TABLE "${String(name)}"`)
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
