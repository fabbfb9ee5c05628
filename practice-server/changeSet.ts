/*
 * Writes the changes that a client sends for one table into the database, row by row. Table, key
 * field and column names are checked against the schema first, then each value is brought into its
 * stored form, the company's habits may alter the record, and one SQL statement carries it out.
 * Whatever doesn't fit throws a Refusal. Rows written before it stay until the caller rolls back,
 * so call this inside a transaction.
 */
import type { Database, SqlValue } from 'sql.js'
import { recordKey, Refusal } from './dialect'
import { storedDate } from './encoder'
import type { Habit } from './habits'
import { columnsOf, tables, type ColumnType } from './schema'

type Scalar = string | number | boolean | null
interface Holder {
  newValue?: Scalar
  value?: Scalar
}
type ChangeRow = Record<string, Holder | string>

export interface ChangeSet {
  __updateTable: string
  __keyFields: string
  list: ChangeRow[]
}

/**
 * Found by small letters, so a client may spell names in any case. A client's table or column name
 * enters SQL text only once it is found here, since names can't be bound like values.
 */
const known = new Map(
  Object.entries(tables).map(([name, table]) => [
    name.toLowerCase(),
    {
      name,
      key: table.key,
      columns: new Map([...columnsOf(table)].map(([column, type]) => [column.toLowerCase(), type])),
    },
  ]),
)

export function applyChangeSet(db: Database, set: ChangeSet, habits: readonly Habit[] = []): void {
  const table = known.get(String(set.__updateTable).toLowerCase())
  if (!table) throw new Refusal(`没有数据表 ${set.__updateTable}`)
  if (String(set.__keyFields).toLowerCase() !== table.key.toLowerCase()) {
    throw new Refusal(`数据表 ${table.name} 的主键不是 ${set.__keyFields}`)
  }
  for (const row of set.list ?? []) {
    const columns = new Map<string, SqlValue>()
    for (const [name, holder] of Object.entries(row)) {
      if (name === '__type') continue
      const type = table.columns.get(name.toLowerCase())
      if (!type) throw new Refusal(`数据表 ${table.name} 没有字段 ${name}`)
      if (typeof holder !== 'object' || holder === null) throw new Refusal(`字段 ${name} 的值无效`)
      // A newValue of null counts and empties the column. With neither newValue nor value the
      // column is left out, so an update doesn't touch it.
      const value = holder.newValue !== undefined ? holder.newValue : holder.value
      if (value !== undefined) columns.set(name.toLowerCase(), stored(type, value))
    }
    const type = String(row.__type)
    if (type !== 'delete') {
      // Runs after the whole row is converted, so a habit can read any other column of it,
      // whatever order the client sent.
      for (const { keeps } of habits) keeps?.({ isNew: type === 'insert', values: columns, columns: table.columns })
    }
    applyRow(db, table, type, columns)
  }
}

function applyRow(
  db: Database,
  table: { name: string; key: string },
  type: string,
  columns: Map<string, SqlValue>,
): void {
  const keyName = table.key.toLowerCase()
  const key = columns.get(keyName)
  if (!key) throw new Refusal(`数据表 ${table.name} 缺少主键的值`)
  if (type === 'insert') {
    const names = [...columns.keys()]
    db.run(`INSERT INTO ${table.name} (${names.join(', ')}) VALUES (${names.map(() => '?').join(', ')})`, [
      ...columns.values(),
    ])
    return
  }
  if (type === 'delete') {
    db.run(`DELETE FROM ${table.name} WHERE ${table.key} = ?`, [key])
    return
  }
  if (type !== 'update') throw new Refusal(`未知的更新类型 ${type}`)
  // The key only finds the record. If nothing else was sent, there is nothing to set, and an
  // UPDATE without assignments would be a syntax error.
  columns.delete(keyName)
  if (!columns.size) return
  const assignments = [...columns.keys()].map((name) => `${name} = ?`).join(', ')
  db.run(`UPDATE ${table.name} SET ${assignments} WHERE ${table.key} = ?`, [...columns.values(), key])
  // SQLite counts a matched row even if its values stay the same, so zero means that no record has
  // this key.
  if (!db.getRowsModified()) throw new Refusal(`数据表 ${table.name} 中没有要修改的记录`)
}

/**
 * For a number, '12.50' becomes 12.5, an empty text 0, and 'abc' is refused. For a date,
 * '2024-3-5' becomes '2024-03-05 00:00:00' and an empty text null. Other texts pass through
 * recordKey, so that keys compare equal however they were spelled.
 */
function stored(type: ColumnType, value: Scalar): SqlValue {
  if (value === null) return null
  if (typeof value === 'boolean') return Number(value)
  if (type === 'number') {
    if (value === '') return 0
    if (!Number.isFinite(Number(value))) throw new Refusal(`数值无效：${value}`)
    return Number(value)
  }
  const text = String(value)
  return type === 'date' ? (text ? storedDate(text) : null) : recordKey(text)
}
