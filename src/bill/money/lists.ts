import { cardReport } from '@/report/cards'
import { billNumber, customers } from '@/report/filters'
import type { CardReport, FileSource, Filter, PickFilter } from '@/report/types'
import { open } from '@/screens/stack'
import type { SortFields } from '@/utils/rememberedSort'
import type { BillKind } from '../kinds'
import { billList, moneyDates, moneyStates } from '../list'

/** What differs between the lists and line reports of money bills. */
export interface MoneyCards {
  source: Pick<FileSource, 'rows' | 'totals'> & { type?: string }
  /** Stands beside 单号. */
  party?: Filter
  /** A line of further filters under them. */
  further?: readonly Filter[]
  /** In 单号, the confirm key of the keyboard starts the search. */
  confirmSearches?: true
  /** Further orders to sort by, which stand before the usual four. */
  sortsBy?: SortFields
  card: CardReport['card']
}

interface LineReport extends MoneyCards {
  title: string
  module: string
  /** The kind of bill that 打开单据 opens; without one the cards have no button. */
  opens?: BillKind
  forgetsSort?: true
  /** It doesn't load again when the user comes back to it. */
  staysOnShow?: true
}

function declare({ source, party, further = [], confirmSearches, sortsBy, card }: MoneyCards) {
  const number = billNumber('FBillCode', confirmSearches ? {} : { waits: true })
  const rows = [[moneyStates()], party ? [number, party] : [number], further, [moneyDates()]].filter(
    (row) => row.length,
  )
  return {
    source: { type: 'IPHONE_Bill', ...source },
    filters: rows.flat(),
    bar: rows.map((row) => row.map(({ label }) => label)),
    sort: {
      fields: { ...sortsBy, 单号: 'FBillCode', 单据状态: 'FApproveState', 金额: 'FTotalMoney', 单据日期: 'FFormDate' },
      initial: 'FFormDate DESC',
      onClear: 'reset',
    },
    totals: [{ label: '合计总额:', field: 'FTotalMoney', money: true }],
    card,
  } satisfies Partial<CardReport>
}

/** A card for each bill. */
export const moneyList = (kind: BillKind, cards: MoneyCards) =>
  billList(kind, () => ({ ...declare(cards), reloadOnShow: true }))

/** A card for each line; its `FTotalMoney` is the line's own amount. */
export const moneyLineReport = ({ title, module, opens, forgetsSort, staysOnShow, ...cards }: LineReport) =>
  cardReport(() => {
    const declared = declare(cards)
    return {
      ...declared,
      title,
      module,
      sort: { ...declared.sort, forgotten: forgetsSort },
      reloadOnShow: staysOnShow ? undefined : true,
      open: opens && ((row) => void open(opens.entry, { [opens.opensBy]: String(row.FFormKey) })),
    }
  })

/** One supplier, customer or other partner. */
export const partner = (column?: string, more?: Partial<PickFilter>) =>
  customers(column, {
    label: '往来单位',
    picker: '/pages-devovi/select/selectBtype',
    params: { multiple: false },
    ...more,
  })

/** Receipts and other receivables. A name that was typed in the picker is meant whole. */
export const byCustomers = {
  party: customers('FClientName', { exact: true }),
  confirmSearches: true,
  sortsBy: { 客户: 'FClientName' },
} satisfies Partial<MoneyCards>

/** Payments and other payables. */
export const byPartner = (column: string) => ({
  party: partner(column, { exact: true, placeholder: '请输入' }),
  sortsBy: { 客户: 'FClientName' },
})
