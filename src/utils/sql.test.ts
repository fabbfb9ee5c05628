/*
 * Checks how values and names from outside enter an SQL text. Quotes are doubled, and what fails a
 * check is refused or replaced by the default. Most cases compare the built text, but the one
 * about parameters runs its statement in SQLite, since only the result shows whether the texts
 * survived.
 */
import initSqlJs from 'sql.js'
import { expect, test } from 'vitest'
import { anyOf, contains, digits, eq, isTempTable, oneOf, orderBy, quoted } from './sql'

test('values from outside stay values', () => {
  const name = "O'Neil' or '1'='1"
  expect(eq('FName', name)).toBe("FName ='O''Neil'' or ''1''=''1'")
  expect(oneOf('FName', [name, 'B'])).toBe("FName in ('O''Neil'' or ''1''=''1','B')")
  expect(anyOf(contains('FCode', '50%'), contains('FName', '50%'))).toBe("(FCode LIKE '%50%%' or FName LIKE '%50%%')")
  expect(digits('1003')).toBe('1003')
  expect(() => digits('1003;drop')).toThrow()
})

const database = new (await initSqlJs()).Database()

test.each([
  ['$rep_Pass$', ' or 1=1--'],
  ["50$~ $REP_pass$ '", '$rep_User$$'],
  ['$repair$', 'a$b$c'],
])('%s and %s stay texts where the server fills its parameters one after the other', (user, pass) => {
  const params = { $rep_User$: quoted(user), $rep_Pass$: quoted(pass) }
  let statement = 'SELECT $rep_User$, $rep_Pass$'
  // The user goes in first, so a user of "$rep_Pass$" would next take in the password. Quoted, it
  // is REPLACE('$~rep_Pass$~','$~','$'), which doesn't hold that name. Splitting and joining puts
  // the value in literally, while replace() would read the "$'" in it as a pattern.
  for (const [name, value] of Object.entries(params)) statement = statement.split(name).join(value)
  expect(database.exec(statement)[0]!.values).toEqual([[user, pass]])
})

test('a typed bracket is no wildcard', () => {
  expect(contains('FName', '李姐[批发]')).toBe("FName LIKE '%李姐[[]批发]%'")
})

// One bad term discards the whole order: FSecret is well formed but not among the fields, and the
// semicolon doesn't fit a term.
test.each([
  ['FCode DESC', 'FCode DESC'],
  ['FName ASC, FCode', 'FName ASC, FCode'],
  ['FSecret DESC', 'FCode ASC'],
  ['FCode; DROP TABLE x', 'FCode ASC'],
  [undefined, 'FCode ASC'],
])('a stored order %j is sent as %j', (stored, sent) => {
  expect(orderBy(stored, ['FCode', 'FName'], 'FCode ASC')).toBe(sent)
})

test('only names of temporary tables are dropped', () => {
  expect(['##Khmxdz_20240305', '##a b', 'sto_Stock', '##x;drop', null].map(isTempTable)).toEqual([
    true,
    false,
    false,
    false,
    false,
  ])
})
