import { beforeEach, expect, it, vi } from 'vitest'
import { backWhileBusy } from '@/components/dialogs'
import { globalData } from '@/store/login'
import { Failure } from '@/utils/failure'
import { attach, captionOf, formatTime, isPicture, labelOf } from './attachments'

beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => {}))

it.each([
  ['a.JPG', true, 'JPG'],
  ['a.b.webp', true, 'WEBP'],
  ['合同.pdf', false, 'PDF'],
  ['png', false, 'PNG'],
])('%s', (file, picture, label) => {
  expect([isPicture(file), labelOf(file)]).toEqual([picture, label])
})

it('writes times as people read them', () => {
  expect(formatTime('2024-05-06 09:05.07.123')).toBe('2024年05月06日 09点05分07秒')
  expect(captionOf('XS001', new Date(2024, 4, 6, 9, 5))).toBe('XS001_240506_0905')
})

vi.mock('@/platform/pictures', async (original) => {
  const { UnusableFile } = await original<typeof import('@/platform/pictures')>()
  const compressed = async (file: File) => {
    if (!isPicture(file.name)) throw new UnusableFile('所选文件不是图片，请重新选择')
    return file
  }
  return { UnusableFile, compressed }
})

/** Answers uploads in turn, and every other call with success. The line is slow: two files at once are too late. */
function serve(...uploads: object[]) {
  const updates: { list: { list: Record<string, { newValue: unknown }>[] }[] }[] = []
  let busy = false
  const take = async () => {
    if (busy) throw new Error('timeout')
    busy = true
    await new Promise((done) => setTimeout(done))
    busy = false
    return uploads.shift()
  }
  vi.stubGlobal(
    'fetch',
    vi.fn(async (url: string, { body }: { body: string }) => {
      if (url.includes('db_update')) updates.push(JSON.parse(body))
      return new Response(JSON.stringify(url.includes('upload') ? await take() : { __result: 0 }))
    }),
  )
  return updates
}
const documents = ['一', '二'].map((text) => new File([text.repeat(512)], `${text}.pdf`))

it('attaches all files in one save under one caption', async () => {
  globalData.userInfo = { ...globalData.userInfo, FKey: '{U}', FName: '小李' }
  const updates = serve({ __result: 0, file: '1.pdf' }, { __result: 0, file: '2.pdf' })
  expect(await attach({ key: '{B}', code: 'XS001' }, documents, 'files')).toBe('')
  expect(updates).toHaveLength(1)
  const rows = updates[0]!.list[0]!.list
  expect(rows.map((row) => row.FRFileName?.newValue)).toEqual(['1.pdf', '2.pdf'])
  expect(rows[0]!.FCaption).toEqual(rows[1]!.FCaption)
  expect(rows[0]).toMatchObject({ FMasterKey: { newValue: '{B}' }, FFileSize: { newValue: '2' }, __type: 'insert' })
})

it('tells what is no picture before the first one goes', async () => {
  serve()
  const chosen = ['样衣.jpg', '报价.txt'].map((name) => new File(['.'], name))
  expect(await attach({ key: '{B}', code: 'XS001' }, chosen, 'image')).toBe('所选文件不是图片，请重新选择')
  expect(fetch).not.toHaveBeenCalled()
})

it('sends no further file once the user has given up the wait', async () => {
  const updates = serve({ __result: 0, file: '1.pdf' }, { __result: 0, file: '2.pdf' })
  const attached = attach({ key: '{B}', code: 'XS001' }, documents, 'files')
  await vi.waitFor(() => expect(fetch).toHaveBeenCalled())
  backWhileBusy()
  await expect(attached).rejects.toBeInstanceOf(Failure)
  await new Promise((done) => setTimeout(done, 50))
  expect([vi.mocked(fetch).mock.calls.length, updates]).toEqual([1, []])
})

it('writes no record when one upload fails', async () => {
  const updates = serve({ __result: 0, file: '1.pdf' }, { __result: 1 })
  expect(await attach({ key: '{B}', code: 'XS001' }, documents, 'files')).toBe('文件上传失败!')
  expect(updates).toEqual([])
})
