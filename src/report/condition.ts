import type { Params } from '@/api/comm'
import { anyOf, between, contains, eq, oneOf, quoted } from '@/utils/sql'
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
      const [first, last] = values[filter.label]!.list
      return {
        [filter.params.first]: quoted(startOf(filter, first)),
        [filter.params.last]: quoted(filter.days ? last : endOf(last)),
      }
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
      return filter.column && between(filter.column, startOf(filter, value.list[0]), endOf(value.list[1]))
  }
}

function picked(filter: PickFilter, { list, fuzzy }: Value): string {
  const [first = '', ...more] = list
  if (more.length) return matching(filter, (column) => oneOf(column, list))
  return matching(filter, (column) => (fuzzy || filter.within ? contains(column, String(first)) : eq(column, first)))
}

const matching = ({ column }: TextFilter | PickFilter, term: (column: string) => string) =>
  anyOf(...[column].flat().map((each) => term(each)))

const startOf = ({ days }: DateFilter, day: unknown) => (days ? String(day) : `${day} 00:00:00`)

/** Bills carry a time of day, so a range that ended with a bare date would lose its last day. */
const endOf = (day: unknown) => `${day} 23:59:59`
