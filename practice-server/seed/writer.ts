import type { Database, SqlValue, Statement } from 'sql.js'

export type Values = Record<string, SqlValue | undefined>

/** Fills tables fast: one prepared statement for each set of columns. The same company comes out every time. */
export class Writer {
  private readonly statements = new Map<string, Statement>()
  private state = 20260101

  constructor(private readonly db: Database) {}

  insert(table: string, values: Values): void {
    const columns = Object.keys(values).filter((column) => values[column] !== undefined)
    const text = `INSERT INTO ${table} (${columns.join(', ')}) VALUES (${columns.map(() => '?').join(', ')})`
    let statement = this.statements.get(text)
    if (!statement) this.statements.set(text, (statement = this.db.prepare(text)))
    statement.run(columns.map((column) => values[column] as SqlValue))
  }

  /** A record with a key of its own, which it returns. */
  add(table: string, values: Values): string {
    const FKey = this.key()
    this.insert(table, { FKey, ...values })
    return FKey
  }

  /** Writes what follows from what is written so far. */
  run(statements: string): void {
    this.db.exec(statements)
  }

  /** The first value of a query on what is written so far. */
  value(query: string, ...values: SqlValue[]): SqlValue | undefined {
    return this.db.exec(query, values)[0]?.values[0]?.[0]
  }

  key(): string {
    const digits = Array.from({ length: 32 }, () => this.below(16).toString(16))
      .join('')
      .toUpperCase()
    return `{${digits.slice(0, 8)}-${digits.slice(8, 12)}-4${digits.slice(13, 16)}-A${digits.slice(17, 20)}-${digits.slice(20)}}`
  }

  /** A whole number from 0 up to, but not including, the limit. */
  below(limit: number): number {
    this.state = (Math.imul(this.state, 1664525) + 1013904223) >>> 0
    return Math.floor((this.state / 2 ** 32) * limit)
  }

  /** The next bill of a code rule goes on counting here. */
  continueRule(rule: string, next: number): void {
    this.db.run('UPDATE sys_CodeRule SET FNext = ? WHERE FId = ?', [next, rule])
  }

  close(): void {
    for (const statement of this.statements.values()) statement.free()
  }
}
