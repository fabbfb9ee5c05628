/*
 * Checks what the user is told when a write gets no answer or is repeated. `company` stands for
 * the server, and its `fate` decides what becomes of each request. The writes run through the real
 * code down to the mocked `send`, and the tests then read the calls of `toast` and `alert`.
 */
import { expect, test, vi } from 'vitest'
import { upload, uploadPicture } from '@/api/files'
import { replaceStylePicture } from '@/common/stylePicture'
import { alert, toast } from '@/components/dialogs'
import { choosePictures } from '@/components/pictures'
import { saveDefaults } from '@/pages/mine/defaultValues'
import { changeField, keepPicture } from '@/pages/mine/personal'
import { attach, loadAttachments, removeAttachment } from '@/pages-devovi/common/attachments'
import { answerDialogs, companyForEach, type Company } from '../../tests/company'
import { runWrite } from './outcome'

vi.mock('@/platform/http', () => ({ send: vi.fn() }))
vi.mock('@/api/files')
vi.mock('@/components/pictures')
// With `spy` the real dialogs still run, while their calls are recorded.
vi.mock('@/components/dialogs', { spy: true })
answerDialogs(false)

let company: Company
companyForEach((opened) => (company = opened))

const bill = { key: '{B}', code: 'XS001' }
const keyIn = async (list: string) => String((await company.rows(list))[0]!.FKey)

/** A bill takes each file once. */
function attachFile() {
  const name = `${Math.random()}.pdf`
  vi.mocked(upload).mockResolvedValue({ file: name, url: '' })
  return attach(bill, [new File([name], name)], 'files')
}

async function replacePicture(): Promise<void> {
  vi.mocked(choosePictures).mockResolvedValue([new File([], 'a.jpg')])
  vi.mocked(uploadPicture).mockResolvedValue({ file: 'a.jpg', url: '' })
  await replaceStylePicture(await keyIn('Material.sql'), 2)
}

async function removeFirst(): Promise<void> {
  await removeAttachment(bill.key, (await loadAttachments(bill.key))[0]!.key)
}

/**
 * Saves one default that is set and one that is emptied, so both kinds go through the same
 * request.
 */
async function saveStore(): Promise<void> {
  const entry = { type: 'store', field: 'FStoreKey', key: await keyIn('Store.sql'), name: '仓' } as const
  const cleared = { type: 'customer', field: 'FOrganKey', key: '', name: '' } as const
  await runWrite('保存', () => saveDefaults('11030101', [entry, cleared]))
}

// The first column is a text found in the body of the write's request, by which the test picks out
// that request.
test.each<[string, () => Promise<unknown>]>([
  ['UpdateBillOrganDefCfg', saveStore],
  ['UpdatePersonalInfo', () => runWrite('修改', () => changeField('3', '新名'))],
  ['UpdatePersonalInfo', () => runWrite('修改', () => keepPicture('a.jpg'))],
  ['UpdateCropBrief', () => runWrite('修改', () => changeField('6', "It's"))],
  ['UpLoadMaterialPic2', replacePicture],
  ['__updateTable', attachFile],
  ['__updateTable', removeFirst],
])('%s: its user reads what is true when no answer comes, or that to a repetition (%#)', async (name, write) => {
  for (const fate of ['lost', 'unanswered', 'twice'] as const) {
    // The attachment that `removeFirst` needs must get through, so the fate of the round before is
    // lifted first. Its own toast is cleared before the write under test.
    company.fate = () => 'answered'
    if (write === removeFirst) await attachFile()
    vi.mocked(toast).mockClear()
    // Only requests containing `name` meet the fate. Others are answered, so the question whether
    // the write was done gets a reply.
    company.fate = (_, body) => (JSON.stringify(body).includes(name) ? fate : 'answered')
    await write()
    expect(vi.mocked(toast).mock.calls).toEqual([
      fate === 'lost' ? [expect.stringContaining('失败')] : [expect.stringContaining('成功'), 'success'],
    ])
  }
  expect(alert).not.toHaveBeenCalled()
})

test('where the server can no longer be asked, the outcome is not known', async () => {
  // Here the question is lost along with the write, so the outcome is unknown and `runWrite` gives
  // an alert instead of a toast.
  company.fate = () => 'lost'
  await saveStore()
  expect(toast).not.toHaveBeenCalled()
  expect(alert).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('无法确认保存是否成功'))
})
