/*
 * Pairs each form of sharing with its label, in the order listed.
 */
import type { ShareItem } from '@/store/systemSetting'

export const shareForms: { label: string; value: ShareItem }[] = [
  { label: '分享链接', value: 'link' },
  { label: '分享PDF', value: 'pdf' },
  { label: '分享XLS', value: 'xls' },
  { label: '分享图片', value: 'picture' },
]
