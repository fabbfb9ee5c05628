/** How each approval state of a bill reads, by its code; the tones are colours of style.css. */
export const approvalStates = [
  { text: '未审核', tone: 'bad' },
  { text: '已审核', tone: 'good' },
  { text: '反审核', tone: 'undone' },
] as const

export type Approval = 0 | 1 | 2

export const notToShare = '该单据尚未审核，无法分享到微信'
