/** How each approval state of a bill reads, by its code. */
export const approvalStates = [
  { text: '未审核', colour: '#fa3534' },
  { text: '已审核', colour: '#19be6b' },
  { text: '反审核', colour: '#2979ff' },
] as const

export type Approval = 0 | 1 | 2
