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
  const textOf = (label: string) => values[label]?.list.join(',') ?? ''

  async function turnWheel({ label, options }: WheelFilter): Promise<Value | undefined> {
    const names = await whileLoading('加载中...', async () => options(values)).catch(() =>
      toast(`${label}加载失败，请重试`),
    )
    if (!names) return undefined
    const at = await chooseOne(names, { title: label, current: textOf(label), loaded: true })
    return at === undefined ? undefined : { list: [names[at]!] }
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
    /** Empties all but the dates; boxes that were ticked at first are unticked too. */
    clear() {
      for (const filter of filters) {
        if (filter.onClear === 'reset') values[filter.label] = initial(filter)
        else if (filter.onClear !== 'keep' && filter.kind !== 'dates') values[filter.label] = { list: [] }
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
