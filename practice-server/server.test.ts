// @vitest-environment node
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openClient } from './client'

let client: Awaited<ReturnType<typeof openClient>>
beforeAll(async () => { client = await openClient() })
afterAll(() => client.close())

test('smoke', async () => {
  const t = performance.now()
  const again = await openClient(); console.log('open', performance.now() - t); await again.close()
  console.log(await client.rows('Login.sql', { $rep_User$: "'xiaoli'", $rep_Pass$: "'123456'" }))
  console.log(await client.run('Login.sql', { $rep_User$: "'xiaoli'", $rep_Pass$: "'x'" }))
  console.log(await client.rows('DeskTopTodayTotalRep.sql', { $rep_condi$: ' and 1=1' }))
  console.log(await client.rows('Material2SaleTop10.sql'))
  console.log(await client.rows('OrganSaleTop10.sql'))
  console.log(await client.rows('Customer.sql', { $rep_condi$: ' and 1=1', $rep_orderby$: 'FCode DESC' }).then((r) => r[0]))
  console.log(await client.rows('GetCrop.sql', { $rep_condi$: ' and 1=1' }))
})
