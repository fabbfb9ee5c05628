/**
 * Every value that a query sends is quoted here. Field names are literals of the code; what a route, the
 * storage or a reply holds enters a text only as a value, or through `digits` and `orderBy`.
 */
type Value = string | number

/** A server may fill its parameters one after the other: a text that names one would take in that one's value. */
export const namesParameter = (text: string) => /\$rep_/i.test(text)

/** SQL reads the value as it was, be it spelled in another way. */
export function quoted(value: unknown): string {
  const text = String(value ?? '').replaceAll("'", "''")
  return namesParameter(text) ? `REPLACE('${text.replaceAll('$', '$~')}','$~','$')` : `'${text}'`
}

export const eq = (field: string, value: Value) => `${field} =${typeof value === 'number' ? value : quoted(value)}`

/** Typed % and _ stay wildcards; a bracket is one, and is meant as it stands. */
export const contains = (field: string, text: string) => `${field} LIKE ${quoted(`%${text.replaceAll('[', '[[]')}%`)}`

export const oneOf = (field: string, values: readonly Value[]) =>
  `${field} in (${values.map((value) => (typeof value === 'number' ? value : quoted(value))).join(',')})`

export const between = (field: string, from: string, to: string) => `${field} between ${quoted(from)} and ${quoted(to)}`

export const anyOf = (...terms: string[]) => (terms.length === 1 ? terms[0]! : `(${terms.join(' or ')})`)

/** A bare number from outside; refused when it holds anything but digits. */
export function digits(value: unknown): string {
  const text = String(value ?? '')
  if (!/^\d+$/.test(text)) throw new RangeError('参数错误')
  return text
}

/** An order text from outside, when it names only the screen's own fields; else the screen's own. */
export function orderBy(text: unknown, fields: readonly string[], otherwise: string): string {
  const terms = String(text ?? '')
    .split(',')
    .map((term) => /^\s*(\w+)(?:\s+(?:asc|desc))?\s*$/i.exec(term)?.[1])
  return terms.every((field) => field !== undefined && fields.includes(field)) ? String(text) : otherwise
}

/** Whether a stored name can be that of a server's temporary table. */
export const isTempTable = (name: unknown): name is string => typeof name === 'string' && /^##\w+$/.test(name)
