import { shareIndex } from '@/common/share'
import { cardReport } from '@/report/cards'
import { approvalName, approvalTone } from '@/report/cells'
import { approval, dates } from '@/report/filters'
import type { BillShare, CardReport, Item } from '@/report/types'
import { open } from '@/screens/stack'
import { systemParam } from '@/store/common'
import { aWeekAgo, getAgoDay, getAgoMonth, getAgoYear, getMinDate } from '@/utils/dates'
import type { BillKind } from './kinds'

type Kinds = readonly [BillKind, ...BillKind[]]
type List = Omit<CardReport, 'title' | 'module' | 'create' | 'open' | 'share'> & {
  share?: Omit<BillShare, 'moduleIndex'>
}

/** The list of one or several kinds of bill, with its entries to their entry screens. */
export const billList = (given: BillKind | Kinds, declare: (kind: BillKind) => List) =>
  cardReport(({ param }) => {
    const kinds: Kinds = 'kind' in given ? [given] : given
    const kind = kinds.find((one) => one.kind === param('kind')) ?? kinds[0]
    const own = kinds.length > 1 ? { kind: kind.kind } : {}
    const { share, ...list } = declare(kind)
    return {
      ...list,
      title: kind.title,
      module: String(kind.modules[0]),
      create: { module: kind.modules, open: () => void open(kind.entry, own) },
      open: (row) => void open(kind.entry, { [kind.opensBy]: String(row.FFormKey), ...own }),
      share: share && { ...share, moduleIndex: shareIndex(kind.share) },
    }
  })

const ranges = [getAgoDay, aWeekAgo, () => getAgoMonth(1), () => getAgoMonth(3), getAgoYear, getMinDate]

/** The company decides how far back its lists of goods bills go at first, and whether they show what is to audit. */
export const openingDates = () => dates(() => (ranges[systemParam(82013, 1)] ?? aWeekAgo)())
export const openingStates = () => approval('状态', 'FApproveState', systemParam(82018, 0) === 1 ? [0, 2] : [])

export const billState: Item = { value: (row) => row.FApproveStateName ?? approvalName(row), tone: approvalTone }

/** Quantity for all, money for those who may see it. */
export const billTotals: CardReport['totals'] = [
  { label: '合计总数:', field: 'FTotalNum' },
  { label: '合计总额:', field: 'FTotalMoney', money: true },
]
