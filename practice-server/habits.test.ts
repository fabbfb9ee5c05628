/*
 * Shows habits at work over the whole way: a record is inserted through a company with one habit
 * and read back by a query. Some habits change what is stored, others only the reply, and the test
 * sees both alike. The last test is about sessions instead, and what a restart does to them.
 */
import { expect, test } from 'vitest'
import { openClient } from './client'
import * as ways from './habits'

const key = '{AAAAAAAA-0000-4000-8000-000000000001}'

// The last column names just what a habit touches, as toMatchObject ignores other columns. A
// column that is gone can't be shown that way, so that case uses a negated matcher.
test.each<[string, ways.Habit, FCode: string, FName: string, kept: object]>([
  ['loses what GBK lacks', ways.allInGbk, 'a•1', '玫红👗深', { FCode: 'a?1', FName: '玫红??深' }],
  ['cuts texts', ways.cut({ FName: 2 }), 'a1', '玫红深色', { FCode: 'a1', FName: '玫红' }],
  ['fills what is empty', ways.filled({ FName: (row) => row.get('fcode') }), 'a1', '', { FName: 'a1' }],
  ['writes codes in capitals', ways.capitals('FCode'), 'a1', 'b', { FCode: 'A1', FName: 'b' }],
  ['pads columns', ways.padded({ FCode: 5, FName: 2 }), 'a1', '', { FCode: 'a1   ', FName: '  ' }],
  ['gives keys without braces', ways.bareKeys, 'a1', 'b', { FKey: key.slice(1, -1).toLowerCase() }],
  ['names columns in small letters', ways.smallLetters, 'a1', 'b', { fcode: 'a1' }],
  ['lacks a column', ways.lackingColumns('FName'), 'a1', 'b', expect.not.objectContaining({ FName: 'b' })],
])('a company that %s', async (_, habit, FCode, FName, kept) => {
  const client = await openClient({ habits: [habit] })
  // Turns FCode: 'a1' into FCode: { newValue: 'a1' }, as change sets carry values. The row's
  // __type stays a plain text and is added afterwards.
  const row = Object.entries({ FKey: key, FKind: 51, FCode, FName }).map(([name, newValue]) => [name, { newValue }])
  const list = [{ ...Object.fromEntries(row), __type: 'insert' }]
  expect(await client.update({ __updateTable: 'bas_Items', __keyFields: 'FKey', list })).toMatchObject({ __result: 0 })
  // Keys are stored with braces and capitals even where the reply gives them bare, so this
  // condition fits all cases. The array also demands exactly one row.
  expect(await client.rows('BaseItemList.sql', { $rep_Kind$: 51, $rep_condi$: `and FKey = '${key}'` })).toMatchObject([
    kept,
  ])
  await client.close()
})

test('a restarted server has forgotten its API codes', async () => {
  const client = await openClient()
  const { apicode } = await client.post('/api/dssAuthentication/shake', { authentication: 'practice-handshake' })
  // Sends the same code each time, so only the restart between the two calls can turn the answer.
  const ask = () => {
    const list = [{ id: 'main', sql: { file: 'GetCrop.sql', type: 'IPHONE_Comm' } }]
    return client.post(`/api/db_query?apicode=${String(apicode)}`, { datasource: 'jincheng2222', list })
  }
  expect(await ask()).toMatchObject({ __result: 0 })
  client.restart()
  expect(await ask()).toMatchObject({ __result: 1, __msg: expect.stringContaining('[403]') })
  await client.close()
})
