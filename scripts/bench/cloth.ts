/*
 * Times single keypresses in a sales bill that has been grown to 50 cards. The phone page is
 * prepared at full speed, and the CPU is throttled only once the keypad is open, so the setup does
 * not run four times slower. timeKeys then returns one list of times, from which both percentiles
 * are taken.
 */
import { logIn, openPhone } from '../../tests/phone'
import { percentile, timeKeys } from './keys'

/** A clerk types lengths into the middle of a shipment of 50 lines; the processor is slowed four times. */
export async function benchCloth(): Promise<Record<string, string>> {
  const phone = await openPhone({ width: 360, height: 640 })
  const { page, screen } = phone
  await logIn(phone, { accountSet: '2211' })
  await page.getByText('销售', { exact: true }).last().tap()
  await page.getByText('发货3', { exact: true }).first().tap()
  const cards = screen().locator('article.card')
  // Counting starts at 1 because one card is already there: 49 clicks make 50.
  for (let count = 1; count < 50; count++) await cards.first().getByText('添加').dispatchEvent('click')
  const cell = (line: number, label: string) =>
    cards
      .nth(line)
      .locator('label')
      .filter({ has: page.getByText(label, { exact: true }) })
  await cell(25, '单价').tap()
  await page.locator('.keypad').getByText('7', { exact: true }).tap()
  await page.locator('.keypad').getByText('完成', { exact: true }).tap()
  await cell(25, '<1>').tap()

  const session = await page.context().newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  const length = ['3', '1', '.', '5', '退格', '退格', '退格', '退格']
  // Four 退格 undo the four characters before them. A round is 8 + 8 + 5 = 21 keys, so ten rounds
  // press 210.
  const keys = await timeKeys(page, session, [...length, ...length, '3', '1', '.', '5', '下一项'], 10)
  await phone.close()
  return {
    'from a key to its painted totals, 50 lines of cloth, median': percentile(keys, 50),
    'the same, 95th percentile': percentile(keys, 95),
  }
}
