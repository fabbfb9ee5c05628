import { shareIndex } from '@/common/share'
import { cardReport } from '@/report/cards'
import { approvalName, approvalTone } from '@/report/cells'
import { approval, dates } from '@/report/filters'
import type { BillShare, CardReport, DateFilter, Item } from '@/report/types'
import { open } from '@/screens/stack'
import { systemParam } from '@/store/common'
import { aWeekAgo, getAgoDay, getAgoMonth, getAgoYear, getMinDate } from '@/utils/dates'
import { moduleText, type BillKind } from './kinds'

type Kinds = BillKind | readonly [BillKind, ...BillKind[]] | Readonly<Record<`${number}`, BillKind>>
type List = Omit<CardReport, 'title' | 'create' | 'open' | 'share'> & {
  /** The kind's own when absent. */
  title?: string
  share?: Omit<BillShare, 'moduleIndex'>
}

/** Lists each kind under the `kind` by which the list's route names it. */
function byRoute(kinds: Kinds): [string, BillKind][] {
  if ('kind' in kinds) return [[kinds.kind, kinds]]
  return Array.isArray(kinds) ? kinds.map((one: BillKind) => [one.kind, one]) : Object.entries(kinds)
}

/**
 * The list of one or several kinds of bill, with its entries to their entry screens. Where the route doesn't name the
 * kinds by their own numbers, they are given under the route's.
 */
export const billList = (given: Kinds, declare: (kind: BillKind) => List) =>
  cardReport(({ param }) => {
    const kinds = byRoute(given)
    const [, kind] = kinds.find(([name]) => name === param('kind')) ?? kinds[0]!
    const own = kinds.length > 1 ? { kind: kind.kind } : {}
    const { share, ...list } = declare(kind)
    return {
      title: kind.title,
      module: moduleText(kind),
      ...list,
      create: { module: kind.modules, open: () => void open(kind.entry, own) },
      open: (row) => void open(kind.entry, { [kind.opensBy]: String(row.FFormKey), ...own }),
      share: share && { ...share, moduleIndex: shareIndex(kind.share) },
    }
  })

const ranges = [getAgoDay, aWeekAgo, () => getAgoMonth(1), () => getAgoMonth(3), getAgoYear, getMinDate]
const datesBy = (param: number, otherwise: () => string) => (more?: Partial<DateFilter>) =>
  dates(() => (ranges[systemParam(param, -1)] ?? otherwise)(), more)
const statesBy = (param: number) => () => approval('状态', 'FApproveState', systemParam(param, 0) === 1 ? [0, 2] : [])

/**
 * The company decides which dates its lists of goods bills show at first, and whether only bills that wait for their
 * audit.
 */
export const openingDates = datesBy(82013, aWeekAgo)
export const openingStates = statesBy(82018)

/** The same for the lists and line reports of money bills. */
export const moneyDates = datesBy(82019, getAgoYear)
export const moneyStates = statesBy(82020)

export const billState: Item = { value: (row) => row.FApproveStateName ?? approvalName(row), tone: approvalTone }

/** Quantity for all, money for those who may see it. */
export const billTotals: CardReport['totals'] = [
  { label: '合计总数:', field: 'FTotalNum' },
  { label: '合计总额:', field: 'FTotalMoney', money: true },
]
