import { shallowReactive } from 'vue'
import { chooseOne } from '@/components/sheets'
import { pick } from '@/picker/answer'
import { readToShow } from '@/screens/reading'
import { getAgoDay } from '@/utils/dates'
import { tellFailure } from '@/utils/failure'
import type { Row } from '@/utils/rows'
import { movingDays } from './filters'
import type { Filter, FilterValue, PickFilter, WheelFilter } from './types'

/** What the user has set the filters of one open report to. */
export function useFilters(filters: readonly Filter[]) {
  const values: Record<string, FilterValue> = shallowReactive(
    Object.fromEntries(filters.map((filter) => [filter.label, initialValue(filter)])),
  )
  const textOf = (label: string) => values[label]?.list.join(',') ?? ''

  async function turnWheel(filter: WheelFilter): Promise<FilterValue | undefined> {
    const { label, options } = filter
    const names = await choicesOf(filter, async () => options(values))
    if (!names) return undefined
    const at = await chooseOne(names, { title: label, current: textOf(label) })
    return at === undefined ? undefined : { list: [names[at]!] }
  }

  async function pickRows(filter: PickFilter): Promise<FilterValue | undefined> {
    const { picker, params, take, exact } = filter
    const own = typeof params === 'function' ? await choicesOf(filter, params) : { ...params }
    const whole = exact && (take === 'FCode' ? '编号' : '名称')
    const picked = own && (await pick<Row>(picker, { select: true, multiple: true, whole, ...own }))
    if (!picked) return undefined
    // Some pickers let the user choose which column of the rows counts.
    const { column, fuzzy } = picked.option
    const read = typeof take === 'function' ? take : (row: Row) => row[typeof column === 'string' ? column : take]
    const rows = picked.data.filter((row) => String(read(row) ?? '') !== '' || !fuzzy)
    return { list: rows.map((row) => String(read(row) ?? '')), fuzzy, rows }
  }

  return {
    values,
    textOf,
    /** Lets the user choose; false when he goes back. */
    async choose(filter: PickFilter | WheelFilter): Promise<boolean> {
      const value = await (filter.kind === 'pick' ? pickRows(filter) : turnWheel(filter))
      if (!value) return false
      const { label } = filter
      values[label] = value
      if (filter.kind === 'wheel') await filter.chosen?.(values)
      else console.log(`${label === '货品' ? '款号' : label}选择 ${textOf(label)}`)
      return true
    },
    /** A report that has stood open overnight goes on to today; true when that changes a day. */
    renewDays() {
      let changed = false
      for (const [label, { list, days }] of Object.entries(values)) {
        const now = days && list.map((day, at) => days[at]?.() ?? day)
        if (!now || now.join() === list.join()) continue
        values[label] = { list: now, days }
        changed = true
      }
      return changed
    },
    /** Empties all but the dates; boxes that were ticked at first are unticked too. */
    clear() {
      for (const filter of filters) {
        if (filter.onClear === 'reset') values[filter.label] = initialValue(filter)
        else if (filter.onClear !== 'keep' && filter.kind !== 'dates') values[filter.label] = { list: [] }
      }
    },
  }
}

/** What there is to choose from; nothing when it can't be had, or the user has gone on to something else. */
const choicesOf = <Choices>({ label }: Filter, load: () => Promise<Choices>) =>
  readToShow('加载中...', load).catch((failure: unknown) => tellFailure(failure, `${label}加载失败，请重试`))

function initialValue(filter: Filter): FilterValue {
  if (filter.initial) return filter.initial
  if (filter.kind === 'dates') return movingDays(() => [filter.from(), (filter.to ?? getAgoDay)()])
  return { list: filter.kind === 'ticks' ? (filter.ticked ?? []) : [] }
}
