import type { Params } from '@/api/comm'
import { anyOf, between, contains, eq, oneOf } from '@/utils/sql'
import type { DateFilter, Filter, PickFilter, TextFilter } from './types'

/** What a filter is set to: typed or chosen texts, ticked numbers, the first and the last day. */
export interface Value {
  list: readonly (string | number)[]
  /** The text was typed, not chosen. */
  fuzzy?: boolean
}

export type Values = Readonly<Record<string, Value>>

/** The condition that the values add up to; filters that are left empty have no part in it. */
export const conditionOf = (filters: readonly Filter[], values: Values): string =>
  ['and 1=1', ...filters.flatMap((filter) => termOf(filter, values[filter.label]!) ?? [])].join(' and ')

/** What goes beside the condition. */
export const paramsOf = (filters: readonly Filter[], values: Values): Params =>
  Object.assign(
    {},
    ...filters.map((filter) => {
      if (filter.kind !== 'dates' || !filter.params) return {}
      const [first, last] = moments(filter, values[filter.label]!)
      return { [filter.params.first]: first, [filter.params.last]: last }
    }),
  )

function termOf(filter: Filter, value: Value): string | undefined {
  if (!value.list.length) return undefined
  switch (filter.kind) {
    case 'text':
      return matching(filter, (column) => contains(column, String(value.list[0]).trim()))
    case 'pick':
      return picked(filter, value)
    case 'ticks':
      return oneOf(filter.column, value.list)
    case 'wheel':
      return eq(filter.column, value.list[0]!)
    case 'dates':
      return filter.column && between(filter.column, ...moments(filter, value))
  }
}

function picked(filter: PickFilter, { list, fuzzy }: Value): string {
  const [first = '', ...more] = list
  if (more.length) return matching(filter, (column) => oneOf(column, list))
  return matching(filter, (column) => (fuzzy || filter.within ? contains(column, String(first)) : eq(column, first)))
}

const matching = ({ column }: TextFilter | PickFilter, term: (column: string) => string) =>
  anyOf(...[column].flat().map((each) => term(each)))

function moments({ days }: DateFilter, { list: [first, last] }: Value): [string, string] {
  return days ? [String(first), String(last)] : [`${first} 00:00:00`, `${last} 23:59:59`]
}
