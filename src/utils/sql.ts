/**
 * Every value that a query sends is quoted here. Field names are literals of the code. What comes from a route, the
 * storage or a reply enters an SQL text only as a quoted value, or through `digits` and `orderBy`, which check it.
 */
type Value = string | number

/** A server may fill in its parameters one after the other. A text that names one would get its value put in. */
export const namesParameter = (text: string) => /\$rep_/i.test(text)

/** The value as an SQL text. If it names a parameter, only the database puts that name together: no value gets in. */
export function quoted(value: unknown): string {
  const text = String(value ?? '').replaceAll("'", "''")
  return namesParameter(text) ? `REPLACE('${text.replaceAll('$', '$~')}','$~','$')` : `'${text}'`
}

export const eq = (field: string, value: Value) => `${field} =${typeof value === 'number' ? value : quoted(value)}`

/** Typed % and _ work as wildcards. A bracket would be one too, but users mean the sign itself. */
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
