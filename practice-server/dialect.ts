export type Parameters = Record<string, string | number | boolean>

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

/**
 * Fills the parameters of one statement, one after the other, as servers of this kind do: a value that holds the name of a
 * later one is filled with it.
 */
export function fill(statement: string, parameters: Parameters): string {
  const isSent = (name: string) => name.toLowerCase() in parameters
  const asked = statement.replace(/\$(\w+)\$/g, (all, name: string) => (isSent(name) ? all : filling(name)))
  return Object.entries(parameters).reduce(
    (text, [name, value]) => text.replace(new RegExp(`\\$${name}\\$`, 'gi'), () => filling(name, value)),
    asked,
  )
}

/** What stands for a parameter; one that wasn't sent is nothing. */
function filling(name: string, value?: Parameters[string]): string {
  if (/condi$/i.test(name)) return condition(translate(String(value ?? '')))
  if (/orderby$/i.test(name)) return translate(String(value ?? '')).trim() || 'NULL'
  if (value === undefined) return 'NULL'
  if (/temptable/i.test(name)) return tempTable(String(value))
  return typeof value === 'boolean' ? String(Number(value)) : translate(String(value))
}

function condition(text: string): string {
  return /^\s*($|and\b|or\b|')/i.test(text) ? text : `and ${text}`
}

function tempTable(text: string): string {
  const name = text.trim().replace(/^'(.*)'$/, '$1')
  if (!/^##\w+$/.test(name)) throw new Refusal('临时表名称无效')
  return name
}

const patterns = new Map<string, RegExp>()

/** LIKE with the wildcards of the clients' usual database: %, _, and one sign [abc], [a-f] or [^abc]. */
export function like(pattern: string | null, text: string | number | null): number | null {
  if (pattern === null || text === null) return null
  let found = patterns.get(pattern)
  if (!found) patterns.set(pattern, (found = new RegExp(`^${String(pattern).replace(wildcards, meaning)}$`, 'is')))
  return Number(found.test(String(text)))
}

const wildcards = /\[(\^?)([^\]]*)\]|[^]/g

function meaning(sign: string, not?: string, set?: string): string {
  if (set !== undefined) return set ? `[${not}${set.replace(/[\\[^]/g, '\\$&')}]` : '(?!)'
  // A bracket that nothing closes finds nothing.
  return { '%': '.*', _: '.', '[': '(?!)' }[sign] ?? sign.replace(/[\\^$.*+?()|{}\]]/, '\\$&')
}
