import { notToShare } from '@/utils/approval'
import type { Bill } from './types'

/** Everything that can be done with a bill. */
export type Act =
  /** Lines and partners are changed. */
  | 'edit'
  /** The rest of the header is changed. */
  | 'note'
  | 'begin'
  | 'modify'
  | 'save'
  | 'cancel'
  | 'remove'
  | 'audit'
  | 'copy'
  | 'print'
  | 'cloudPrint'
  | 'share'
  | 'close'
  | 'attach'

/** What the server does with a bill by itself, without anything from the phone. */
const byServer = ['remove', 'cloudPrint'] as const

/** Where a bill can stand, and what can be done there. */
const possible = {
  /** It is stored, and its header hasn't arrived: nobody knows yet what it is. */
  unknown: ['begin'],
  /** Its header has arrived, and the rest is on its way. */
  arriving: ['begin'],
  /** Not all of the rest has come. */
  partial: ['begin', ...byServer, 'share', 'close', 'attach'],
  /** It stands as the server has it. */
  saved: ['begin', 'modify', 'audit', 'copy', 'print', ...byServer, 'share', 'close', 'attach'],
  /** Begun with 新建 on a bill that lets 取消 empty it. */
  added: ['edit', 'note', 'modify', 'save', 'cancel', ...byServer],
  editing: ['edit', 'note', 'save', 'cancel', ...byServer],
  /** 取消 was confirmed: lines and partners are shut, while 保存 still saves. */
  locked: ['note', 'save', 'cancel', ...byServer],
} satisfies Record<string, readonly Act[]>

export type Mode = keyof typeof possible

/** Whether the bill's state allows something. This doesn't ask whether a save runs. */
const allows = ({ data }: Bill, act: Act) => (possible[data.mode] as readonly Act[]).includes(act)

/** Whether the user is changing the bill. If not, it shows what the server has. */
export const inHand = (bill: Bill) => allows(bill, 'save')

/** Some acts are only for audited bills, others only for those that aren't. `else` is what the user reads otherwise. */
const byAudit: Partial<Record<Act, { audited: boolean; else: string }>> = {
  modify: { audited: false, else: '当前单据已审核，无法修改' },
  remove: { audited: false, else: '当前单据已审核，无法删除' },
  share: { audited: true, else: notToShare },
  close: { audited: true, else: '请先审核' },
}

/** Why something can't be done with the bill now, for the user; undefined when it can. */
export function obstacle(bill: Bill, act: Act): string | undefined {
  const { saving, stored, approval, incomplete } = bill.data
  if (saving) return '单据正在保存，请稍候'
  const lacksRecord = !stored && (act === 'remove' || act === 'cloudPrint')
  const differs = act === 'cloudPrint' && inHand(bill) && !bill.declared.page.cloudPrintsWhileChanged
  if (!allows(bill, act) || lacksRecord || differs) return incomplete || '请先保存单据'
  const needed = byAudit[act]
  return needed && needed.audited !== (approval === 1) ? needed.else : undefined
}

export const may = (bill: Bill, act: Act) => obstacle(bill, act) === undefined

/** Default values come only into a bill that hasn't been saved yet, because nobody has typed or picked them. */
export const takesPresets = (bill: Bill) => !bill.data.stored && allows(bill, 'edit')
