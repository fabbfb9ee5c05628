import { logIn, openPhone } from '../../tests/phone'
import { percentile, timeKeys } from './keys'
import { storeLongOpening } from './longBill'

const lines = 300

/** An accountant types into the middle of a long current-account opening; the processor is slowed four times. */
export async function benchAmounts(): Promise<Record<string, string>> {
  const phone = await openPhone({ width: 360, height: 640 })
  const { page, screen } = phone
  await storeLongOpening(page, lines)
  await logIn(phone)
  await page.getByText('财务', { exact: true }).last().tap()
  await page.getByText('往来期初列表', { exact: true }).tap()
  await screen().locator('article').filter({ hasText: 'LONG' }).getByText('打开单据').tap()
  const line = screen()
    .locator('article')
    .nth(lines / 2)
  await line.waitFor()
  await screen().getByRole('button', { name: '修改' }).tap()
  await line.scrollIntoViewIfNeeded()
  await line.getByText('1250.5').tap()

  const session = await page.context().newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  const keys = await timeKeys(page, session, ['清空', '1', '2', '.', '5', '退格'], 40)
  await phone.close()
  return {
    [`from a key to its painted amount, ${lines} lines, median`]: percentile(keys, 50),
    'the same, 95th percentile': percentile(keys, 95),
  }
}
