export type Parameters = Record<string, string | number | boolean | null>

/** A refusal reaches the user: the client shows what stands between the first and the second ")". */
export class Refusal extends Error {}

const key = /^'\{?([0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]{12})\}? *'$/i
const parts = /'(?:[^']|'')*'|[^']+/g

/** Record keys arrive in any case, with and without braces, or with blanks behind; they are kept and returned as {UPPER CASE}. */
export function recordKey(text: string): string {
  const found = key.exec(`'${text}'`)
  return found ? `{${found[1]?.toUpperCase()}}` : text
}

/** What clients write for their usual database, as this one reads it. Text in quotes stays as it is. */
function translate(sql: string): string {
  return sql.replace(parts, (part) =>
    part.startsWith("'")
      ? part.replace(key, (_, digits: string) => `'{${digits.toUpperCase()}}'`)
      : part.replace(/\bISNULL\s*\(/gi, 'IFNULL('),
  )
}

/** Fills the parameters of one statement, all in one pass: a value that looks like a parameter stays text. */
export function fill(statement: string, parameters: Parameters): string {
  const values = new Map(Object.entries(parameters).map(([name, value]) => [bare(name), value]))
  return statement.replace(/\$(\w+)\$/g, (_, name: string) => {
    const value = values.get(name.toLowerCase())
    if (/condi$/i.test(name)) return condition(translate(String(value ?? '')))
    if (/orderby$/i.test(name)) return translate(String(value ?? '')).trim() || 'NULL'
    if (value === undefined || value === null) return 'NULL'
    if (/temptable/i.test(name)) return tempTable(String(value))
    return typeof value === 'boolean' ? String(Number(value)) : translate(String(value))
  })
}

function bare(name: string): string {
  return name.replace(/^\$|\$$/g, '').toLowerCase()
}

function condition(text: string): string {
  return /^\s*($|and\b|or\b|')/i.test(text) ? text : `and ${text}`
}

function tempTable(text: string): string {
  const name = text.trim().replace(/^'(.*)'$/, '$1')
  if (!/^##\w+$/.test(name)) throw new Refusal('临时表名称无效')
  return name
}
