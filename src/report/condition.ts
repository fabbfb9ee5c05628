import type { Params } from '@/api/comm'
import { anyOf, between, contains, eq, oneOf, quoted } from '@/utils/sql'
import type { DateFilter, FileSource, Filter, FilterValue, FilterValues, PickFilter, TextFilter } from './types'

/** The condition that the values add up to; filters that are left empty have no part in it. */
export function conditionOf(
  filters: readonly Filter[],
  values: FilterValues,
  { begins = 'and 1=1', ends }: Pick<FileSource, 'begins' | 'ends'> = {},
): string {
  const terms = [...filters.map((filter) => termOf(filter, values[filter.label]!)), ends]
  return [begins, ...terms.filter(Boolean)].join(' and ')
}

/** The parameters that the filters send beside the condition. */
export const paramsOf = (filters: readonly Filter[], values: FilterValues): Params =>
  Object.assign(
    {},
    ...filters.map((filter) => {
      const value = values[filter.label]!
      return { ...(filter.kind === 'dates' && daysOf(filter, value)), ...filter.sends?.(value) }
    }),
  )

function daysOf(filter: DateFilter, { list: [first, last] }: FilterValue): Params | undefined {
  return (
    filter.params && {
      [filter.params.first]: quoted(startOf(filter, first)),
      [filter.params.last]: quoted(filter.days ? last : endOf(last)),
    }
  )
}

export function termOf(filter: Filter, value: FilterValue): string | undefined {
  if (!value.list.length) return undefined
  if (filter.term) return filter.term(value)
  if (!filter.column) return undefined
  const [first = '', last] = value.list
  switch (filter.kind) {
    case 'text':
      return typedTerm(filter, String(first).trim())
    case 'pick':
      return pickedTerm(filter, value)
    case 'ticks':
      return oneOf(filter.column, value.list)
    case 'wheel':
      return eq(filter.column, first)
    case 'dates':
      return between(filter.column, startOf(filter, first), endOf(last))
  }
}

const typedTerm = ({ column, exact }: Pick<TextFilter, 'column' | 'exact'>, text: string) =>
  anyColumn(column, (each) => (exact ? eq : contains)(each, text))

function pickedTerm({ column, fuzzyColumn = column, exact, within }: PickFilter, { list, fuzzy }: FilterValue): string {
  const text = String(list[0])
  if (fuzzy && !exact) return typedTerm({ column: fuzzyColumn }, text)
  // Where a typed text must match as a whole, the user can type several with commas between them.
  const chosen = fuzzy ? text.split(',').flatMap((each) => each.trim() || []) : list
  if (chosen.length > 1) return anyColumn(column, (each) => oneOf(each, chosen))
  return anyColumn(column, (each) => (within ? contains : eq)(each, String(chosen[0] ?? text)))
}

const anyColumn = (columns: TextFilter['column'] = [], term: (column: string) => string) =>
  anyOf(...[columns].flat().map((each) => term(each)))

const startOf = ({ days, start }: DateFilter, day: unknown) =>
  days && !start ? String(day) : `${day} ${start ?? '00:00:00'}`

/** Bills carry a time of day, so a range that ended with a bare date would lose its last day. */
const endOf = (day: unknown) => `${day} 23:59:59`
