import { loadCompany } from '@/api/records'
import { share, type ShareReply } from '@/api/share'
import { alert, ask, toast, unlessGivenUp } from '@/components/dialogs'
import { chooseOne } from '@/components/sheets'
import { download, fileName, openFile } from '@/platform/files'
import { onPhone } from '@/platform/phone'
import { shareFile, shareLink, type Message } from '@/platform/shareSheet'
import { globalData } from '@/store/login'
import { useSystemSetting, type ShareItem, type SystemSetting } from '@/store/systemSetting'
import { notToShare } from '@/utils/approval'
import { Failure, Refusal } from '@/utils/failure'

interface Shared {
  /** The bill's key, or that of the partner or account of a statement. */
  key: string
  /** Undefined where the account set knows no such kind of bill. */
  moduleIndex: string | undefined
  /** The first and the last day of a statement. */
  date1?: string
  date2?: string
  /** What the receiver reads, signed by the company; the name of a file. */
  summary: (company: string) => string
  title?: string
}

type Known = Shared & { moduleIndex: string }

const isKnown = (shared: Shared): shared is Known => shared.moduleIndex !== undefined

type Mode = SystemSetting['shareMode']

/** The share service's number for a kind of bill, found by a key of `ShareModule` or a position in `FModuleIndex`. */
export const shareIndex = (share: string | number = ''): string | undefined =>
  typeof share === 'number'
    ? String(globalData.SysVer.FModuleIndex ?? '').split(',')[share] || undefined
    : (globalData.ShareModule[share] ?? '')

export const tellUnaudited = () => alert(notToShare, { confirm: '知道了' })

export const tellUnshared = () => alert('此类单据暂不支持分享', { confirm: '知道了' })

/** The name by which the company signs what it shares. Its record is read here if the desktop hasn't done so. */
async function companyName(signal: AbortSignal): Promise<string> {
  if (!globalData.company.FName) {
    const company = await loadCompany({ signal, callerTellsRefusal: true }).catch((thrown: unknown) => {
      // If the server refuses the record, only the name is missing.
      if (!(thrown instanceof Refusal)) throw thrown
      return undefined
    })
    if (company) globalData.company = company
  }
  return String(globalData.company.FName || '启澜软件')
}

const forms: Record<ShareItem, { filetype: string; ending: string; labels: Record<Mode, string> }> = {
  link: { filetype: '0', ending: 'html', labels: { link: '网页链接(HTML)', file: '网页链接(HTML)' } },
  pdf: { filetype: '1', ending: 'pdf', labels: { link: '高清链接(PDF)', file: '高清文件(PDF)' } },
  xls: { filetype: '2', ending: 'xls', labels: { link: '表格链接(XLS)', file: '表格文件(XLS)' } },
  picture: { filetype: '3', ending: 'png', labels: { link: '图片链接(PNG)', file: '图片文件(PNG)' } },
}

/** Shares an audited bill or a statement in a form that the user chooses. */
export async function shareBill(shared: Shared): Promise<void> {
  const { shareItems, shareMode } = useSystemSetting()
  if (!isKnown(shared)) return tellUnshared()
  if (!shareItems.length) return alert('请先配置分享项')
  const at = await chooseOne(shareItems.map((item) => forms[item].labels[shareMode]))
  const item = shareItems[at ?? -1]
  if (!item) return
  await deliver(shared, item, shareMode, () => alert('可尝试修改导出超时时长，并重新分享', { title: '分享导出超时' }))
}

/** Shares from a bill list, in the one form that is set for lists. */
export async function shareBillByList(shared: Shared): Promise<void> {
  const { shareItemsByBill, shareModeByBill } = useSystemSetting()
  if (!isKnown(shared)) return tellUnshared()
  await deliver(shared, shareItemsByBill, shareModeByBill, () => alert(checkNetwork, { title: '分享失败' }))
}

async function deliver(
  { key, moduleIndex, date1, date2, summary, title }: Known,
  item: ShareItem,
  mode: Mode,
  tellLate: () => Promise<void>,
): Promise<void> {
  const { filetype, ending } = forms[item]
  try {
    const done = await unlessGivenUp('分享中...', async (signal) => {
      const text = summary(await companyName(signal))
      const address = fileOf(await share(filetype, key, moduleIndex, date1, date2, signal))
      const asFile = mode === 'file' && (item === 'pdf' || item === 'xls')
      if (!asFile && item !== 'picture') return () => sendLink(address, { title: title || '您收到一张对账单：', text })
      const file = await fetchDocument(address, signal)
      const name = fileName(text, endingOf(address) || ending)
      return () => (asFile ? open(file, name) : sendFile(file, name))
    })
    await done()
  } catch (thrown) {
    const { isTold, unanswered, message } = Failure.of(thrown)
    if (!isTold) await (unanswered === 'late' ? tellLate() : alert(message, { title: '分享失败' }))
  }
}

const checkNetwork = '请检查网络后重试'

function fileOf({ code, file, msg }: ShareReply): string {
  if (code !== 0 || !file) throw new Failure(msg || checkNetwork)
  if (!/^https?:\/\//i.test(file)) throw new Failure('分享服务返回的链接无效，请联系启澜软件')
  return file
}

const fetchDocument = (address: string, signal: AbortSignal) =>
  download(address, signal).catch((failure: unknown) => {
    console.error('share', failure)
    throw new Failure('文件下载失败，请重试')
  })

/** The ending of a document's name, from its first point on. If the name can't be decoded, from its last point on. */
function endingOf(address: string): string {
  const file = new URL(address).pathname.split('/').pop()!
  try {
    return decodeURIComponent(file).replace(/^[^.]*\.?/, '')
  } catch {
    return /\.(\w+)$/.exec(file)?.[1] ?? ''
  }
}

async function open(file: Blob, name: string): Promise<void> {
  try {
    await openFile(file, name)
    console.log('打开文档成功')
  } catch (failure) {
    console.error('share', failure)
    toast('无法打开文件，请先安装能查看它的应用')
  }
}

async function sendFile(file: Blob, name: string): Promise<void> {
  // Closing the phone's share sheet is no failure to tell.
  await shareFile(file, name).then(() => console.log('分享成功 '), console.log)
}

async function sendLink(address: string, message: Message): Promise<void> {
  const sent = () =>
    shareLink(address, message).then(
      () => true,
      () => false,
    )
  if (onPhone) return void (await sent())
  // Some browsers copy only while a tap lasts.
  const copied =
    (await sent()) || ((await ask({ title: '分享链接', text: address, confirm: '复制' })) && (await sent()))
  if (copied) toast('链接已复制', 'success')
}
