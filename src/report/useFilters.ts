import { shallowReactive } from 'vue'
import type { Row } from '@/api/comm'
import { toast, whileLoading } from '@/components/dialogs'
import { chooseOne } from '@/components/sheets'
import { pick } from '@/picker/answer'
import { getAgoDay } from '@/utils/dates'
import type { Filter, PickFilter, Value, WheelFilter } from './types'

/** What the user has set the filters of one open report to. */
export function useFilters(filters: readonly Filter[]) {
  const values: Record<string, Value> = shallowReactive(
    Object.fromEntries(filters.map((filter) => [filter.label, initial(filter)])),
  )
  const textOf = (label = '') => values[label]?.list.join(',') ?? ''

  /** What a wheel says while the one that it is under has no choice. */
  const hindrance = (filter: Filter) =>
    filter.kind === 'wheel' && filter.under && !textOf(filter.under) ? `请先选择${filter.under}` : undefined

  async function optionsOf({ label, options, under }: WheelFilter) {
    const names = await whileLoading('加载中...', async () => options(textOf(under))).catch(() => undefined)
    if (!names) toast(`${label}加载失败，请重试`)
    return names
  }

  async function turnWheel(filter: WheelFilter): Promise<Value | undefined> {
    const hindered = hindrance(filter)
    if (hindered) return void toast(hindered)
    const names = await optionsOf(filter)
    const at = names && (await chooseOne(names, { title: filter.label, current: textOf(filter.label) }))
    return at === undefined ? undefined : { list: [names![at]!] }
  }

  return {
    values,
    textOf,
    hindrance,
    /** Lets the user choose; false when he goes back. */
    async choose(filter: PickFilter | WheelFilter): Promise<boolean> {
      const value = await (filter.kind === 'pick' ? pickRows(filter) : turnWheel(filter))
      if (!value) return false
      values[filter.label] = value
      for (const other of filters) {
        if (other.kind !== 'wheel' || other.under !== filter.label) continue
        values[other.label] = { list: (await optionsOf(other))?.slice(0, 1) ?? [] }
      }
      return true
    },
    /** Empties all but the dates; boxes that were ticked at first are unticked too. */
    clear() {
      for (const filter of filters) {
        const stays = filter.kind === 'dates' || (filter.kind === 'pick' && filter.locked)
        if (filter.onClear === 'reset') values[filter.label] = initial(filter)
        else if (filter.onClear !== 'keep' && !stays) values[filter.label] = { list: [] }
      }
    },
  }
}

function initial(filter: Filter): Value {
  if (filter.initial) return filter.initial
  if (filter.kind === 'dates') return { list: [filter.from(), (filter.to ?? getAgoDay)()] }
  return { list: filter.kind === 'ticks' ? (filter.ticked ?? []) : [] }
}

async function pickRows({ picker, params, take }: PickFilter): Promise<Value | undefined> {
  const own = typeof params === 'function' ? await whileLoading('加载中...', params) : params
  const picked = await pick<Row>(picker, { select: true, multiple: true, ...own })
  if (!picked) return undefined
  // Some pickers ask by which column their rows are meant.
  const { column, fuzzy } = picked.option
  const read = typeof take === 'function' ? take : (row: Row) => row[typeof column === 'string' ? column : take]
  const rows = picked.data.filter((row) => String(read(row) ?? '') !== '' || !fuzzy)
  return { list: rows.map((row) => String(read(row) ?? '')), fuzzy, rows }
}
