import type { Row } from '@/api/comm'
import { formatDate } from '@/utils/dates'
import type { Tone } from './types'

const tones: readonly Tone[] = ['bad', 'good', 'undone']
const names = ['未审核', '已审核', '反审核']

/** The approval state of a row, by its code. */
const codeOf = ({ FApproveState }: Row) => Math.min(Number(FApproveState ?? 0), 2)
export const approvalName = (row: Row) => names[codeOf(row)]
export const approvalTone = (row: Row) => tones[codeOf(row)]

/** By its text, as tables have it: "未审核(0)" or "未". */
export function toneOfText(text: string): Tone {
  const name = text.replace(/^审/, '已')
  return name ? tones[names.findIndex((each) => each[0] === name[0])] : undefined
}

/** A date with its time, as people write it. */
export const moment = (field: string) => (row: Row) => formatDate(row[field])
