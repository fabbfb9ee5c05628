import type { Row } from '@/api/comm'
import { approvalStates } from '@/utils/approval'
import { formatDate } from '@/utils/dates'
import type { Tone } from './types'

const stateOf = ({ FApproveState }: Row) => approvalStates[Math.min(Number(FApproveState ?? 0), 2)]
export const approvalName = (row: Row) => stateOf(row)?.text
export const approvalTone = (row: Row) => stateOf(row)?.tone

/** By its text, as tables have it: "未审核(0)" or "未". */
export function toneOfText(text: string): Tone {
  const name = text.replace(/^审/, '已')
  return approvalStates.find(({ text }) => text[0] === name[0])?.tone
}

/** A date with its time, as people write it. */
export const moment = (field: string) => (row: Row) => formatDate(row[field])
