import { computed, shallowRef, type Ref } from 'vue'
import type { Row } from '@/utils/rows'

const keyOf = (row: Row) => String(row.FKey ?? JSON.stringify(row))

/**
 * The ticked rows of a list, known by their key across reloads. A tick counts among the rows on show: those of an
 * earlier search are given up with the next one.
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
