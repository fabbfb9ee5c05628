import { expect, it, vi } from 'vitest'
import { globalData } from '@/store/login'
import { attach, captionOf, formatTime, isPicture, labelOf } from './attachments'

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

/** Answers uploads one after the other, and every other call with success. */
function serve(...uploads: object[]) {
  const updates: { list: { list: Record<string, { newValue: unknown }>[] }[] }[] = []
  vi.stubGlobal(
    'fetch',
    vi.fn((url: string, { body }: { body: string }) => {
      if (url.includes('db_update')) updates.push(JSON.parse(body))
      return Promise.resolve(new Response(JSON.stringify(url.includes('upload') ? uploads.shift() : { __result: 0 })))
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

it('writes no record when one upload fails', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const updates = serve({ __result: 0, file: '1.pdf' }, { __result: 1 })
  expect(await attach({ key: '{B}', code: 'XS001' }, documents, 'files')).toBe('文件上传失败!')
  expect(updates).toEqual([])
})
