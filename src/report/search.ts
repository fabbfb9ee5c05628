import { computed, ref, shallowRef } from 'vue'
import type { Row } from '@/api/comm'

/** One search: its condition stands, whatever the user sets in the filter bar while its pages arrive. */
export interface Search {
  size: number
  page: (index: number, size: number) => Promise<{ rows: Row[]; count?: number }>
  totals?: () => Promise<Row | undefined>
}

/**
 * The rows, count and totals of a report. They change together, when a reply has arrived: a newer request drops
 * the reply of an older one, and after a failure all stands as it was and can be asked for again.
 */
export function useSearch(begin: () => Search) {
  const rows = shallowRef<readonly Row[]>([])
  const count = ref(0)
  const page = ref(1)
  const totals = shallowRef<Row>()
  const totalsState = ref<'none' | 'loading' | 'shown' | 'failed'>('none')
  const state = ref<'idle' | 'searching' | 'adding' | 'failed'>('idle')
  const answered = ref(false)
  /** No page comes after the last loaded row. */
  const complete = ref(false)
  const shown = shallowRef<Search>()
  const wanted = shallowRef<Search>()
  let newest = 0
  let retry = async () => {}

  async function load(search: Search, number: number, add = false): Promise<void> {
    const token = ++newest
    retry = () => load(search, number, add)
    wanted.value = search
    state.value = add ? 'adding' : 'searching'
    try {
      const reply = await search.page(number - 1, search.size)
      if (token !== newest) return
      rows.value = add ? [...rows.value, ...reply.rows] : reply.rows
      page.value = number
      shown.value = search
      if (number === 1) count.value = reply.count ?? reply.rows.length
      complete.value = reply.rows.length < search.size || number * search.size >= count.value
      answered.value = true
      state.value = 'idle'
      if (number === 1) void sum(search)
    } catch {
      if (token === newest) state.value = 'failed'
    }
  }

  /** The totals of another search are worse than none. */
  async function sum(search: Search): Promise<void> {
    totals.value = undefined
    totalsState.value = search.totals ? 'loading' : 'none'
    try {
      const row = await search.totals?.()
      if (search !== shown.value) return
      totals.value = row
      totalsState.value = row ? 'shown' : 'none'
    } catch {
      if (search === shown.value) totalsState.value = 'failed'
    }
  }

  const pages = computed(() => Math.ceil(count.value / (shown.value?.size ?? 1)))
  const old = computed(() => answered.value && wanted.value !== shown.value)

  return {
    rows,
    count,
    page,
    pages,
    totals,
    totalsState,
    state,
    answered,
    complete,
    /** The figures in sight belong to an earlier search. */
    old,
    reload: () => load(begin(), 1),
    /** Puts another page in the place of the shown one. */
    turn: async (to: number) => {
      if (shown.value && !old.value && to >= 1 && to <= pages.value && to !== page.value) await load(shown.value, to)
    },
    /** Adds the next page. */
    more: async () => {
      if (shown.value && state.value === 'idle' && !complete.value) await load(shown.value, page.value + 1, true)
    },
    retry: () => retry(),
    sumAgain: async () => {
      if (shown.value) await sum(shown.value)
    },
  }
}

export type Results = ReturnType<typeof useSearch>
