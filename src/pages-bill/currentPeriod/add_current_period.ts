/*
 * Declares the entry screen for partners' opening balances, with the lines defined beside it. The
 * header adds a year and a season, whose choices both come from one loaded reply, and stores their
 * keys in FYearKey and FSeasonKey.
 */
import { computed } from 'vue'
import { loadAttributes } from '@/api/records'
import { entryScreen } from '@/bill/entryScreen'
import { author, billNumber, kindNumber } from '@/bill/header/columns'
import { date, listed, number } from '@/bill/header/fields'
import { namedOf } from '@/bill/header/values'
import { billKinds } from '@/bill/kinds'
import { money, moneyPage, shortRemark, stateAlone } from '@/bill/money/header'
import { perBill } from '@/bill/perBill'
import { choices } from '@/utils/choices'
import { openingLines } from './lines'

/** Years and seasons come in one reply. A bill whose server refuses it keeps its own, without their names. */
const attributesOf = perBill(({ signal }) =>
  choices(async () => [await loadAttributes({ signal, refused: new Set() })]),
)

const attribute = (list: 'YearList' | 'SeasonList') =>
  perBill((bill) => {
    const all = attributesOf(bill)
    // The reply is wrapped in an array of one to suit `choices`, and `[0]` unwraps it. A reply
    // whose YearList holds two entries gives two choices; before it arrives, or if it lacks the
    // list, there are none. Everything else in `all` passes through unchanged.
    return { ...all, items: computed(() => all.items.value[0]?.[list]?.map(namedOf) ?? []) }
  })

const year = listed({ id: 'year', label: '年份', list: attribute('YearList'), from: { key: 'FYearKey' } })
const season = listed({ id: 'season', label: '季节', list: attribute('SeasonList'), from: { key: 'FSeasonKey' } })

/** What each partner owed or was owed when the books began. */
export default entryScreen(billKinds.currentOpening, {
  page: moneyPage,
  header: [number, stateAlone, year, season, date, money, shortRemark],
  totals: [money],
  load: { file: 'Init_AccountCurrent_MainEdit.Sql', statusKey: 'FApproveKey' },
  table: 'fin_Init',
  columns: {
    FCode: billNumber,
    FFormDate: date,
    FRemark: shortRemark,
    FKind: kindNumber,
    FTotalMoney: money,
    ...author(),
    FYearKey: { onceChosen: year },
    FSeasonKey: { onceChosen: season },
  },
  lines: openingLines,
})
