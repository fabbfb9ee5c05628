import { beforeEach, expect, it, vi } from 'vitest'
import { backWhileBusy, busyWith, waits } from '@/components/dialogs'
import { openFile } from '@/platform/files'
import { globalData } from '@/store/login'
import { useSystemSetting, type SystemSetting } from '@/store/systemSetting'
import { shareBill, shareBillByList, shareIndex } from './share'

vi.mock('@/platform/files', async (original) => ({
  ...(await original<typeof import('@/platform/files')>()),
  openFile: vi.fn(() => Promise.resolve()),
}))
vi.mock('@/components/sheets', () => ({ chooseOne: () => Promise.resolve(0) }))
const told = vi.hoisted(() => vi.fn())
vi.mock('@/components/dialogs', async (original) => ({
  ...(await original<typeof import('@/components/dialogs')>()),
  alert: (text: string, { title = '提示' } = {}) => Promise.resolve(told(title, text)),
}))

const document = { code: 0, file: 'https://share.example/d/7.a.pdf' }
const shared = { key: '{K}', moduleIndex: '103', summary: (company: string) => `王/五，您好，来自${company}!` }

beforeEach(() => {
  vi.clearAllMocks()
  globalData.company = { FName: '锦程' }
  vi.spyOn(console, 'error').mockImplementation(() => {})
})

function serve(settings: Partial<SystemSetting>, service: [number, object], download = 200): void {
  useSystemSetting().$patch({ shareMode: 'file', shareItems: ['pdf'], ...settings })
  vi.stubGlobal(
    'fetch',
    vi.fn((url: string) =>
      Promise.resolve(
        url.includes('/update')
          ? new Response(JSON.stringify(service[1]), { status: service[0] })
          : new Response('%PDF', { status: download }),
      ),
    ),
  )
}

it.each([
  ['7.a.pdf', 'a.pdf'],
  ['启澜1.5版.对账单.pdf', '5版.对账单.pdf'],
  ['7.2024-05-06.2024-06-06.pdf', 'pdf'],
  // Not in UTF-8.
  ['%C6%F41.5%B0%E6.pdf', 'pdf'],
])('opens the document %s under the name of its summary', async (file, ending) => {
  serve({}, [200, { code: 0, file: `https://share.example/d/${file}` }])
  await shareBill(shared)
  expect(openFile).toHaveBeenCalledWith(expect.anything(), `王五，您好，来自锦程.${ending}`)
  expect(told).not.toHaveBeenCalled()
})

const script = { code: 0, file: 'javascript:alert(1)//https://share.example' }
const late = ['分享导出超时', '可尝试修改导出超时时长，并重新分享']
it.each<[string, typeof shareBill, Partial<SystemSetting>, [number, object], number, string[]]>([
  ['no forms', shareBill, { shareItems: [] }, [200, document], 200, ['提示', '请先配置分享项']],
  ['a refusal', shareBill, {}, [200, { code: 7, msg: '没有模板' }], 200, ['分享失败', '没有模板']],
  [
    'a link that is no web address',
    shareBill,
    { shareItems: ['link'] },
    [200, script],
    200,
    ['分享失败', '分享服务返回的链接无效，请联系启澜软件'],
  ],
  ['a time-out', shareBill, {}, [504, {}], 200, late],
  ['a time-out from a list', shareBillByList, {}, [504, {}], 200, ['分享失败', '请检查网络后重试']],
  ['a missing document', shareBill, {}, [200, document], 404, ['分享失败', '文件下载失败，请重试']],
])('tells of %s and opens nothing', async (_, start, settings, service, download, message) => {
  serve(settings, service, download)
  await start(shared)
  expect(told.mock.calls).toEqual([message])
  expect(openFile).not.toHaveBeenCalled()
})

it.each([shareBill, shareBillByList])('shares no bill that the account set has no index for', async (start) => {
  serve({}, [200, document], 200)
  globalData.SysVer.FModuleIndex = '111,112'
  await start({ ...shared, moduleIndex: shareIndex(6) })
  expect(told.mock.calls).toEqual([['提示', '此类单据暂不支持分享']])
})

it.each<[string, number, object, string | undefined]>([
  ['as the company', 200, { main: { rows: [{ FName: '锦程' }] } }, '锦程'],
  ['without its name where the server refuses it', 200, { __result: 1, __msg: '(1)文件不存在' }, '启澜软件'],
  ['not at all while the server is down', 502, {}, undefined],
])('signs %s before the desktop has read who it is', async (_, status, record, name) => {
  serve({}, [200, document])
  const { fetch: others } = globalThis
  vi.stubGlobal('fetch', (url: string) =>
    url.includes('db_query') ? Promise.resolve(new Response(JSON.stringify(record), { status })) : others(url),
  )
  globalData.company = {}
  await shareBill(shared)
  const names = vi.mocked(openFile).mock.calls.map(([, file]) => file)
  expect(names).toEqual(name ? [`王五，您好，来自${name}.a.pdf`] : [])
  expect(told).toHaveBeenCalledTimes(name ? 0 : 1)
})

it('lets back give up the wait for the service, whose late refusal nobody reads', async () => {
  let answer = (_reply: Response) => {}
  vi.stubGlobal('fetch', () => new Promise<Response>((resolve) => (answer = resolve)))
  const sharing = shareBillByList(shared)
  await vi.waitFor(() => expect(busyWith.value).toBe('分享中...'))
  backWhileBusy()
  await sharing
  answer(new Response('{}', { status: 502 }))
  await new Promise((done) => setTimeout(done))
  expect([told.mock.calls, waits.value]).toEqual([[], []])
})
