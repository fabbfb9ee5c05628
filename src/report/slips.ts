/*
 * Compares the names within a report's declaration. `refuseSlips` checks the filter labels against
 * the bar, adds what `tableSlips` finds for a report with columns, and throws a single error that
 * lists all the slips together.
 */
import { declaredIn, settingsOf } from './table/columns'
import type { AnyReport, TableReport } from './types'

/** Throws where a name in the declaration refers to nothing, or to two things: the screen would be silently wrong. */
export function refuseSlips(report: AnyReport): void {
  const labels = report.filters.map(({ label }) => label)
  const shown = report.bar.flat()
  // `missing` runs in both directions, so the bar and the filters must hold the same labels.
  const slips = [
    ...twice(labels).map((label) => `two filters are called ${label}`),
    ...twice(shown).map((label) => `bar shows ${label} twice`),
    ...missing(shown, labels).map((label) => `bar names no filter ${label}`),
    ...missing(labels, shown).map((label) => `bar doesn't show the filter ${label}`),
    ...('columns' in report ? tableSlips(report, labels) : []),
  ]
  if (slips.length) throw new Error(`${report.title}: ${slips.join('; ')}`)
}

function tableSlips(report: TableReport, labels: string[]): string[] {
  const { frozen = [], settingsFirst = [], season, table, settings, headerSort } = report
  const fields = declaredIn(report).map(({ field }) => field)
  return [
    ...(!table && (settings || headerSort || season) ? ['what the user sets needs a table to be kept for'] : []),
    ...missing(frozen, fields).map((field) => `frozen names no column ${field}`),
    ...missing(settingsFirst, Object.keys(settingsOf(report))).map((field) => `settingsFirst names no column ${field}`),
    ...missing(season ? [season] : [], labels).map((label) => `season names no filter ${label}`),
  ]
}

/**
 * The comparison is exact: `Fcode` is missing among `FCode`.
 */
const missing = (names: readonly string[], among: readonly string[]) => names.filter((name) => !among.includes(name))
/**
 * Gives each repeat after the first: for a, b, a the last has index 2 but is first found at 0, so
 * the result is a.
 */
const twice = (names: readonly string[]) => names.filter((name, at) => names.indexOf(name) < at)
