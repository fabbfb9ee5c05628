/*
 * Checks what shareFile hands to the share plugin on a phone, with the phone flag, the file store
 * and the plugin replaced by mocks.
 */
import { Share } from '@capacitor/share'
import { expect, it, vi } from 'vitest'
import { shareFile } from './shareSheet'

vi.mock('./phone', () => ({ onPhone: true }))
// A fixed address lets the test compare the shared files exactly.
vi.mock('./files', () => ({ keepForNow: async () => 'file:///图片.jpg' }))
vi.mock('@capacitor/share', () => ({ Share: { share: vi.fn() } }))

it.each([
  [{ title: '', text: '' }, undefined],
  [{ title: '您收到一张对账单：', text: '张三' }, '您收到一张对账单：张三'],
])('shares a file with a text only when there is one: %j', async (message, text) => {
  await shareFile(new Blob(), '图片.jpg', message)
  expect(Share.share).toHaveBeenLastCalledWith({ title: message.title, text, files: ['file:///图片.jpg'] })
})
