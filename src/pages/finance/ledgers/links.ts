/*
 * Builds the buttons by which a ledger row opens or shares the statement of its party, as table
 * columns or as card lines. Opening hands the statement a month code to turn into days, while
 * sharing opens no screen and so works out the days here.
 */
import type { CardLine, Links, ReportColumn } from '@/report/types'
import type { KnownRoute } from '@/screens/routes'
import { open } from '@/screens/stack'
import type { Row } from '@/utils/rows'
import { shareStatement, type Party } from './parties'
import { sharedPeriods, shownPeriods } from './periods'

/**
 * 全部 has no month, so the parameter is left out and the statement opens with its default days.
 */
const details = (party: Party, statement: KnownRoute): Links =>
  Object.fromEntries(
    Object.entries(shownPeriods).map(([label, month]) => [
      label,
      (row: Row) =>
        open(statement, { [party.nameParam]: row[party.column], ...(month && { month }), key: row.FOrganKey }),
    ]),
  )

const shares = (party: Party): Links =>
  Object.fromEntries(
    Object.entries(sharedPeriods).map(([label, days]) => [
      label,
      ({ FOrganKey: key, FOrganName: name }: Row) => {
        // Worked out at the tap, so a ledger left open past midnight shares current days. On
        // 2026-01-20, 本月 gives 2026-01-01 00:00:00 to 2026-01-31 23:59:59.
        const [first, last] = days()
        return shareStatement(party, { key, name }, [`${first} 00:00:00`, `${last} 23:59:59`])
      },
    ]),
  )

/** The last columns of a ledger total: its buttons open and share the row's statement. */
export const statementColumns = (party: Party, statement: KnownRoute): ReportColumn[] => [
  { field: 'details', label: '详情', links: details(party, statement), setting: false },
  { field: 'shares', label: '分享', links: shares(party), setting: false },
]

/** The same buttons on a card. */
export const statementLine = (party: Party, statement: KnownRoute): CardLine => ({
  '详情:': { links: details(party, statement) },
  '分享:': { links: shares(party) },
})
