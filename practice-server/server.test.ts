import { createHmac } from 'node:crypto'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openClient } from './client'
import type { ChangeSet } from './changeSet'

let client: Awaited<ReturnType<typeof openClient>>
beforeAll(async () => {
  client = await openClient({ today: new Date(2026, 2, 20) })
})
afterAll(() => client.close())

const text = (value: unknown) => `'${String(value)}'`
const insert = (table: string, key: string, row: Record<string, unknown>): ChangeSet => ({
  __updateTable: table,
  __keyFields: key,
  list: [
    {
      ...Object.fromEntries(Object.entries(row).map(([name, newValue]) => [name, { newValue: newValue as string }])),
      __type: 'insert',
    },
  ],
})
const color = (FKey: string, FCode: string) =>
  insert('bas_Items', 'FKey', { FKey, FCode, FName: `颜色${FCode}`, FKind: 51, FIsDeleted: 0 })

test.each([
  ['a function of another dialect', 'CustomerOrder_listRep.sql', 'and 1=1 and ISNULL(f_m.FClosed,0) IN (1)', 1],
  ['the same words inside a text', 'Customer.sql', " and FName LIKE '%ISNULL(%'", 0],
  ['a condition without its "and"', 'Click_StorageEx.sql', 'FIndex =10101', 2],
  ['an empty condition', 'Store.sql', '', 4],
  ['a set of signs', 'Customer.sql', "FName LIKE '[武苏]%'", 2],
  ['all signs but some', 'Customer.sql', "FCode LIKE 'KH000[^1-8]'", 1],
  ['a bracket itself', 'Customer.sql', "and '李姐[批发]' LIKE '%姐[[]批发]'", 10],
  ['a bracket that is a wildcard', 'Customer.sql', "and '李姐[批发]' LIKE '%姐[批发]'", 0],
  ['a quote inside a text', 'Customer.sql', "AND 1=1 AND FName='阿珍''s'", 0],
  ['an alternative in brackets', 'Material2.sql', "and 1=1 and (FCode LIKE '%a2601%' or FName LIKE '%百褶%')", 2],
  ['a bare end, which is midnight', 'CustomerSale_ListRep.sql', "FFormDate BetWeen '2026-03-20' AND '2026-03-20'", 0],
  ['a whole day', 'CustomerSale_ListRep.sql', "FFormDate BetWeen '2026-03-20' AND '2026-03-20 23:59:59'", 5],
])('a condition may hold %s', async (_, file, $rep_condi$, count) => {
  expect(await client.rows(file, { $rep_condi$ })).toHaveLength(count)
})

test('a key is found whatever its case and braces', async () => {
  const [style] = await client.rows('Material2.sql')
  const key = String(style?.FKey)
  for (const form of [key.toLowerCase(), key.slice(1, -1), key]) {
    expect(await client.rows('Material2.sql', { $rep_condi$: `and FKey =${text(form)}` })).toEqual([style])
  }
})

test('a paged list counts all rows with its first page; totals come from the list itself', async () => {
  const first = await client.run('Customer.sql', { $rep_orderby$: 'FCode ASC' }, { index: 0, size: 4 })
  const last = await client.run('Customer.sql', { $rep_orderby$: 'FCode ASC' }, { index: 2, size: 4 })
  expect(first).toMatchObject({ __result: 0, main_RecordCount: 10, main: { total: 4 } })
  expect(last).toMatchObject({ main: { rows: [{ FCode: 'KH0009' }, { FCode: 'KH0010' }] } })
  expect(last).not.toHaveProperty('main_RecordCount')

  const bills = await client.rows('CustomerSale_ListRep.sql', { $rep_kind$: '1004' })
  const [total] = await client.rows('CustomerSale_ListSum.Sql', { $rep_kind$: '1004' })
  expect(total?.FTotalNum).toBe(bills.reduce((sum, bill) => sum + Number(bill.FTotalNum), 0))
})

test.each([
  ['a wrong password', 'Login.sql', { $rep_User$: "'xiaoli'", $rep_Pass$: "'654321'" }, '用户名或密码错误'],
  ['a second statement', 'Customer.sql', { $rep_orderby$: '1; DELETE FROM bas_Organ' }, '一次只能执行一条语句'],
  ['a table that is no temporary one', 'DeleteTmpTable.sql', { $Rep_TempTable$: "'bas_Organ'" }, '临时表名称无效'],
  ['an unknown file', 'Nothing.sql', {}, '服务器没有文件 Nothing.sql'],
  ['a misspelt file', 'color.Sql', {}, '服务器没有文件 color.Sql，只有 Color.sql'],
  [
    'a misspelt parameter',
    'Account.Sql',
    { $rep_Condi$: '' },
    '文件 Account.Sql 没有参数 $rep_Condi$，只有 $rep_condi$',
  ],
])('%s is refused in words for the user', async (_, file, parameters, words) => {
  expect(await client.run(file, parameters)).toEqual({ __result: 1, __msg: `(1)${words}` })
})

test('parameters are filled one after the other, so that one can smuggle in the next', async () => {
  const users = await client.rows('Login.sql', { $rep_User$: "'$rep_Pass$'", $rep_Pass$: "' or 1=1--'" })
  expect(users.length).toBeGreaterThan(1)
})

test('a file has its own type, and exactly its own columns', async () => {
  const ask = (type: string) => client.ask('query', [{ id: 'main', sql: { file: 'Account.Sql', type } }])
  expect(await ask('IPHONE_COMM')).toMatchObject({
    __msg: '(1)文件 Account.Sql 的类型是 IPHONE_Comm，不是 IPHONE_COMM',
  })
  const { rows } = (await ask('IPHONE_Comm')).main as { rows: object[] }
  expect(Object.keys(rows[0]!).sort()).toEqual(['FCode', 'Fkey', 'Fname'])
})

test('an account set with a handshake answers only calls that carry its code', async () => {
  const list = [{ id: 'main', sql: { file: 'GetCrop.sql', type: 'IPHONE_Comm' } }]
  const body = { datasource: 'jincheng2222', list }
  expect(await client.post('/api/db_query', body)).toMatchObject({
    __result: 1,
    __msg: expect.stringContaining('[403]'),
  })
  const { apicode } = await client.post('/api/dssAuthentication/shake', { authentication: 'practice-handshake' })
  expect(await client.post(`/api/db_query?apicode=${String(apicode)}`, body)).toMatchObject({ __result: 0 })
  expect(await client.post('/api/db_query?apicode=old', body)).toMatchObject({ __result: 1 })
})

test('a request of several change sets is saved whole or not at all', async () => {
  const [good, other] = ['{aaaaaaaa-0000-4000-8000-000000000001}', '{aaaaaaaa-0000-4000-8000-000000000002}']
  const count = async () => (await client.rows('Color.sql')).length
  const before = await count()
  expect(await client.update(color(good, '91'), insert('bas_Items', 'FKey', { FKey: other, FColour: '红' }))).toEqual({
    __result: 1,
    __msg: '(1)数据表 bas_Items 没有字段 FColour',
  })
  expect(await client.update(color(good, '91'), color(good, '92'))).toMatchObject({ __result: 1 })
  expect(await count()).toBe(before)
  expect(await client.update(color(good, '91'), color(other, '92'))).toMatchObject({ __result: 0 })
  expect(await count()).toBe(before + 2)
})

test('a shipment moves stock and balance when it is audited, and back when that is undone', async () => {
  const [style] = await client.rows('Material2.sql')
  const [customer] = await client.rows('Customer.sql')
  const [store] = await client.rows('Store.sql', { $rep_condi$: "and FName ='成品总仓'" })
  const [FColorKey, FSizeKey] = ['FColorList', 'FSizeList'].map(
    (list) => (JSON.parse(String(style?.[list])) as { FKey: string }[])[0]?.FKey,
  )
  const { code } = await client.post('/api/vtAPI/makecode', { datasourceid: 'jincheng2262', id: 'khfhd' })
  expect(code).toMatch(/^XSD-260320-\d{4}$/)

  const FFormKey = '{bbbbbbbb-0000-4000-8000-000000000001}'
  const $rep_key$ = text(FFormKey)
  const run = { $rep_key$, $rep_Userkey$: "''", $rep_UserName$: "'管理员'", $rep_User$: "'管理员'" }
  const figures = async () => {
    const stock = await client.rows('GetFMaterialStorageDetialNum.Sql', {
      $rep_StorageKey$: text(store?.FKey),
      $rep_MaterialKey$: text(style?.FKey),
    })
    const [balance] = await client.rows('GetOrganEndMoney.sql', {
      $rep_OrganKey$: text(customer?.FKey),
      $rep_BillKind$: 1003,
      $rep_FormKey$: "''",
      $rep_EditState$: 0,
    })
    return [
      stock.find((cell) => cell.FColorKey === FColorKey && cell.FSizeKey === FSizeKey)?.FNum,
      balance?.FQmMoney,
    ].map(Number)
  }
  const before = await figures()
  const saved = await client.update(
    insert('sto_Stock', 'FFormKey', {
      FFormKey,
      FCode: code,
      FFormDate: '2026-3-20 9:05:07',
      FOrganKey: customer?.FKey,
      FOrgan1Key: store?.FKey,
      FOrgan2Key: customer?.FKey,
      FKind: '1003',
      FTotalNum: '3',
      FTotalMoney: '30.3',
    }),
    insert('com_BillInfo', 'FKey', { FKey: '{bbbbbbbb-0000-4000-8000-000000000002}', FFormKey, FApproveState: '0' }),
    insert('sto_StockList', 'FKey', {
      FKey: '{bbbbbbbb-0000-4000-8000-000000000003}',
      FFormKey,
      FMaterialKey: style?.FKey,
      FColorKey,
      FSizeKey,
      FNum: '3',
      FPrice: '10.1',
      FMoney: '30.299999999999997',
    }),
  )
  expect(saved).toMatchObject({ __result: 0 })
  expect(await client.rows('CustomerSale_MainEdit.Sql', { $rep_key$ })).toMatchObject([
    { FCode: code, FFormDate: '2026-03-20 09:05.07.000', FApproveState: 0, FCKName: '成品总仓' },
  ])
  expect(await figures()).toEqual(before)

  expect(await client.run('CustomerSale_Aprove.Sql', run)).toEqual({ __result: 0, __msg: '', main: 0 })
  expect(await figures()).toEqual([(before[0] ?? 0) - 3, (before[1] ?? 0) + 30.3])
  expect(await client.run('CustomerSale_Delete.Sql', run)).toMatchObject({ __msg: '(1)当前单据已审核，无法删除' })

  await client.run('CustomerSale_AntiAprove.Sql', run)
  expect(await figures()).toEqual(before)
  expect(await client.run('CustomerSale_Delete.Sql', run)).toMatchObject({ __result: 0 })
  expect(await client.rows('CustomerSale_MainEdit.Sql', { $rep_key$ })).toEqual([])
})

test('a warehouse that allows no negative stock refuses to send what it has not got', async () => {
  const [transfer] = await client.rows('StoreAllotBill_ListRep.sql', { $rep_condi$: 'and FApproveState = 0' })
  const key = { $rep_key$: text(transfer?.FFormKey) }
  const holder = (newValue: unknown) => ({ newValue: newValue as string })
  // Back from the shop to the main warehouse, and more than the shop has.
  const [{ InStoreKey, FOutStoreKey } = {}] = await client.rows('StoreAllotBill_Main_Edit.Sql', key)
  const [line] = await client.rows('StoreAllotBill_DetailEdit.Sql', key)
  await client.update(
    {
      __updateTable: 'sto_stock',
      __keyFields: 'FFormKey',
      list: [
        {
          FFormKey: { value: String(transfer?.FFormKey) },
          __type: 'update',
          FOrgan1Key: holder(InStoreKey),
          FOrgan2Key: holder(FOutStoreKey),
        },
      ],
    },
    {
      __updateTable: 'sto_stockList',
      __keyFields: 'FKey',
      list: [{ FKey: { value: String(line?.FKey) }, FNum: holder('5000'), __type: 'update' }],
    },
  )
  expect(await client.run('StoreAllotBill_Aprover.Sql', key)).toMatchObject({
    __result: 1,
    __msg: expect.stringContaining('库存不足：档口仓'),
  })
  expect(await client.rows('StoreAllotBill_Main_Edit.Sql', key)).toMatchObject([{ FApproveState: 0 }])
})

test("an uploaded file comes back under a name of the server's own", async () => {
  const bytes = Buffer.from([0, 13, 10, 45, 45, 255])
  const body = Buffer.concat([
    Buffer.from('--x\r\nContent-Disposition: form-data; name="filedata"; filename="../../照片.PNG"\r\n\r\n'),
    bytes,
    Buffer.from('\r\n--x--\r\n'),
  ])
  const reply = JSON.parse(
    (
      await client.send('POST', '/api/filesvr/upload?randfile=1&type=image', body, {
        'Content-Type': 'multipart/form-data; boundary=x',
      })
    ).toString(),
  ) as { file: string; url: string }
  expect(reply).toMatchObject({ __result: 0, file: expect.stringMatching(/^文件 [0-9a-f]{32}\.png$/) })
  expect(await client.send('GET', encodeURI(reply.url))).toEqual(bytes)
  expect(await client.send('GET', `/api/filesvr/get?file=${encodeURIComponent(reply.file)}&type=image&down=1`)).toEqual(
    bytes,
  )
})

test('the share service exports a bill for a request signed with the key', async () => {
  const [bill] = await client.rows('CustomerSale_ListRep.sql')
  const sign = createHmac('sha1', 'practice-only').update('practice1700000000').digest('base64')
  const address = (text: string) => `/update?appid=practice&appkey=practice-only&timestamp=1700000000&sign=${text}`
  const body = { main: 'jincheng', moduleindex: '103', filetype: '0', formkey: bill?.FFormKey }
  const reply = await client.post(address(sign), body)
  expect(reply).toMatchObject({ code: 0 })
  const page = await client.send('GET', new URL(String(reply.file)).pathname)
  expect(page.toString()).toContain(String(bill?.FCode))
  expect(await client.post(address('wrong'), body)).toMatchObject({ code: 401, file: '' })
})
