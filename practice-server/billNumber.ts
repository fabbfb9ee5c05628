import type { Database } from 'sql.js'

/** The next number of a code rule: prefix, for bills the date, and a count that goes on over all days. */
export function nextCode(db: Database, rule: string, today: Date): string {
  db.run('UPDATE sys_CodeRule SET FNext = FNext + 1 WHERE FId = ?', [rule])
  const [result] = db.exec('SELECT FPrefix, FWithDate, FNext - 1 FROM sys_CodeRule WHERE FId = ?', [rule])
  if (!result?.values[0]) return ''
  const [prefix, withDate, count] = result.values[0]
  return numberText(String(prefix), withDate ? today : undefined, Number(count))
}

export function numberText(prefix: string, day: Date | undefined, count: number): string {
  const digits = String(count).padStart(4, '0')
  if (!day) return prefix + digits
  const date = [day.getFullYear() % 100, day.getMonth() + 1, day.getDate()].map((part) => String(part).padStart(2, '0'))
  // The hyphens keep date and count apart: clients refuse a number in which "1899" stands.
  return `${prefix}-${date.join('')}-${digits}`
}
