import { ref } from 'vue'
import { alert, ask, toast, whileLoading } from '@/components/dialogs'
import { openSheet } from '@/components/sheets'
import { globalData } from '@/store/login'
import { usePrint } from '@/store/print'
import { useSystemSetting } from '@/store/systemSetting'
import { $getNowTime } from '@/utils/dates'
import { checkPermi, right } from '@/utils/permission'
import { builderOf } from './builders'
import { toGbk } from './gbk'
import { buildPage } from './layout'
import { messageOf, printer } from './link'
import type { PrintSource } from './types'

interface PrintableBill {
  /** The server has the bill as the screen shows it. */
  saved: boolean
  /** What the user is told if it isn't saved. */
  obstacle?: string
  /** The bill's module number, or several of which one is enough. */
  moduleId?: number | readonly number[]
  source: () => PrintSource
}

/** How long a print waits for the server. */
const patience = 10_000

export const printing = ref(false)

/** The list of printers, to search and choose one. */
export const choosePrinter = () => openSheet(() => import('./PrinterSearch.vue'), {})

/** What a tap on the print button does. With `evenIncomplete` the clerk has agreed to print without what is missing. */
export async function printBill(bill: PrintableBill, evenIncomplete = false): Promise<void> {
  if (bill.moduleId !== undefined && !checkPermi(bill.moduleId, right.print)) return
  if (!bill.saved) return alert(bill.obstacle ?? '请先保存单据', { confirm: '知道了' })
  if (printer.state.reconnecting) return toast('蓝牙已断开，正在重连中...')
  printing.value = true
  const after = await whileLoading('打印中...', () => attempt(bill, evenIncomplete)).finally(
    () => (printing.value = false),
  )
  await after()
}

/** Prints, and gives the function that shows the user how it went, which runs once the mask is gone. */
async function attempt(bill: PrintableBill, evenIncomplete: boolean): Promise<() => unknown> {
  try {
    await printer.open()
  } catch (failure) {
    return () => toast(messageOf(failure))
  }
  if (!printer.chosen()) return choosePrinter
  try {
    const [missing] = await Promise.all([evenIncomplete ? [] : missingFrom(bill.source()), printer.ready()])
    if (missing.length) return () => offerIncomplete(bill, missing)
    const page = pageOf(bill.source())
    if (typeof page !== 'string') return page
    await printer.send(toGbk(page))
    return () => toast('打印成功', 'success')
  } catch (failure) {
    return () => (printer.chosen() ? offerRetry(bill, messageOf(failure)) : toast(messageOf(failure)))
  } finally {
    await printer.finish()
  }
}

/** The captions of ticked values that the server hasn't sent in time. */
async function missingFrom({ kind, late }: PrintSource): Promise<string[]> {
  const ticked = usePrint().printSelectList[kind] ?? []
  const awaited = Object.entries(builderOf(kind).balances ?? {}).filter(
    ([key]) => late?.keys.includes(key) && ticked.includes(key),
  )
  if (!late || !awaited.length) return []
  const tooLate = new Promise<false>((resolve) => setTimeout(() => resolve(false), patience))
  return (await Promise.race([late.arrive(), tooLate])) ? [] : awaited.map(([, caption]) => caption)
}

async function offerIncomplete(bill: PrintableBill, missing: string[]): Promise<void> {
  const text = `没有取到${missing.join('、')}，请检查网络。仍要打印吗？`
  if (await ask({ text, confirm: '仍然打印' })) await printBill(bill, true)
}

/** The bill as the printer's commands, or the function that tells the user why it can't be printed. */
function pageOf(source: PrintSource): string | (() => unknown) {
  console.log('调用打印')
  const { kind } = source
  const { style, columns } = builderOf(kind)
  const refused = (title: string, text: string) => {
    if (!columns) printer.forget()
    return () => alert(text, { title })
  }
  try {
    if (style === 'sales' && source.totalsAgree?.() === false) return refused('打印失败', totalsDiffer)
    const { printSetting, printSelectList } = usePrint()
    const settings = printSetting[kind]
    if (!settings) throw new Error('没有此单据的打印设置')
    const values = { makeUser: globalData.userInfo.FCode, PrintTime: $getNowTime(), ...source.values }
    return buildPage({ ...source, values }, settings, printSelectList[kind] ?? [], useSystemSetting().PrintBreakLine)
  } catch (failure) {
    console.error('print', kind, failure)
    return refused('打印错误', messageOf(failure))
  }
}

const totalsDiffer = '当前单据数据获取异常，请尝试重新打印或重新打开此单据，如还无法解决问题，请联系启澜软件！'

/** The printer stays chosen: once it is back, one tap prints the bill. */
async function offerRetry(bill: PrintableBill, reason: string): Promise<void> {
  const text = `${reason}\n请确认打印机已打开、就在附近，且没有被其他手机占用。仍不能打印时，请重新启动本应用`
  if (await ask({ title: '打印失败', text, confirm: '重新打印', cancel: '关闭' })) await printBill(bill)
}
