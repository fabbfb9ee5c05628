import { computed, shallowRef, type Ref } from 'vue'
import type { Row } from '@/utils/rows'

const keyOf = (row: Row) => String(row.FKey ?? JSON.stringify(row))

/**
 * The ticked rows of a list. They are known by their keys, so they stay ticked when the list loads again. The next tick
 * drops those that an earlier search has found and that no longer show.
 */
export function useTicks(rows: Ref<Row[]>) {
  const ticked = shallowRef<ReadonlyMap<string, Row>>(new Map())
  const set = (chosen: readonly Row[]) => (ticked.value = new Map(chosen.map((row) => [keyOf(row), row])))
  const has = (row: Row) => ticked.value.has(keyOf(row))
  const all = computed(() => rows.value.length > 0 && rows.value.every(has))
  return {
    has,
    all,
    set,
    toggle: (touched: Row) => set(rows.value.filter((row) => has(row) !== (keyOf(row) === keyOf(touched)))),
    shown: () => rows.value.filter(has),
    everything: () => [...ticked.value.values()],
  }
}

export type Ticks = ReturnType<typeof useTicks>
