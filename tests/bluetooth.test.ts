/*
 * Prints the same bill five times against a simulated phone, once for each system, and compares
 * the decoded texts. Permission is refused first and then granted, Bluetooth is restarted between
 * prints, and the last two prints use the other connect mode and another printer. The steps share
 * one clerk and one paper, so their order matters.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { openClerk, type Clerk } from './clerk'
import { nativeSide, type System } from './nativeSide'

let clerk: Clerk
afterEach(async () => {
  // Closing comes first, so that errors raised while the app shuts down are counted too.
  await clerk.close()
  expect(clerk.errors).toEqual([])
})

test.each<[System, string, string]>([
  ['android', 'Permission denied.', '“附近的设备”或“位置信息”'],
  ['ios', 'BLE permission denied', '蓝牙'],
])(
  '%s: once Bluetooth is allowed, both connect modes print again and again, and after it was off',
  async (system, refusal, permission) => {
    const native = nativeSide(system)
    clerk = await openClerk({}, { prepare: native.prepare, width: 360, height: 640 })
    const { page, screen } = clerk

    async function openBill(): Promise<void> {
      await clerk.menu('仓库', '调拨列表')
      await screen().getByText('打开单据').first().tap()
      await expect.poll(() => clerk.shown('单号'), { timeout: 20_000 }).toMatch(/^DBD/)
    }

    async function choosePrinter(name: string): Promise<void> {
      await clerk.tap('打印')
      await page.getByRole('button', { name: '搜索设备' }).tap()
      await page.getByText(name).tap()
      await clerk.says(`设备${name}连接成功`)
    }

    const prints: string[] = []
    async function print(): Promise<void> {
      await clerk.tap('打印')
      const printed = () => new TextDecoder('gbk').decode(Uint8Array.from(native.paper))
      // The bytes arrive in pieces, so the text is complete only once it ends with the PRINT line.
      await expect.poll(printed, { timeout: 20_000 }).toMatch(/\nPRINT\n$/)
      await clerk.says('打印成功')
      prints.push(printed())
      // Without emptying the paper, the next poll would match the old print at once.
      native.paper.length = 0
    }

    const bluetooth = native.plugins.BluetoothLe!
    const { initialize } = bluetooth
    bluetooth.initialize = () => Promise.reject(new Error(refusal))
    await openBill()
    await clerk.tap('打印')
    await clerk.says(`请在手机设置中允许本应用使用${permission}`)
    bluetooth.initialize = initialize!

    const { connect } = bluetooth
    const connected = vi.spyOn(bluetooth, 'connect').mockImplementationOnce(async (options) => {
      // Taps the printer again while it is still connecting. The count of calls below shows that
      // this starts no second connection. The tap is forced, so it doesn't wait for the button to
      // be ready for it.
      await page.getByRole('button', { name: '仓库打印机 连接中...' }).tap({ force: true })
      return connect!(options)
    })
    await choosePrinter('仓库打印机')
    // On Android the first try fails.
    expect(connected).toHaveBeenCalledTimes(system === 'android' ? 2 : 1)
    await print()
    await print()
    // In bluetoothSide a restart ends an iPhone's connection, while Android goes on calling it
    // connected though writes fail. The next print has to get through either way.
    await native.restartBluetooth()
    await print()
    await clerk.back()
    await clerk.back()
    await clerk.tap('设置')
    await screen().getByText('蓝牙连接设置').tap()
    await page.getByRole('option', { name: '共享模式' }).tap()
    await clerk.back()
    await openBill()
    await choosePrinter('档口打印机')
    await print()
    await print()
    expect(prints[0]).toMatch(/^! 0 200 200 /)
    expect(prints).toEqual(Array(5).fill(prints[0]))
  },
)
