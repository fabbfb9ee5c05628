import { computed, ref, shallowRef } from 'vue'
import { Failure } from './failure'
import { useTurns } from './waiting'
import type { Row } from './rows'

export interface ResultPage<One = Row> {
  rows: One[]
  /** Rows of the whole result; comes with the first page. */
  count?: number
}

/** One search. Its conditions stay as they were when it began, whatever the user types while its pages arrive. */
export interface Search<One = Row> {
  /** Rows of a page; Infinity where one reply holds all. */
  size: number
  page: (index: number, size: number) => Promise<ResultPage<One>>
  totals?: () => Promise<Row | undefined>
}

/** A search has failed because the server no longer has the rows in sight, so they are cleared away. */
export class RowsGone extends Failure {}

/** A row has come meanwhile, so that a page begins with one that the page before has, too. */
const overlap = (rows: readonly unknown[], size: number) =>
  rows.some((row, at) => {
    const isFirst = at > 0 && at % size === 0
    return isFirst && rows.slice(at - size, at).some((one) => JSON.stringify(one) === JSON.stringify(row))
  })

/** A row that was there before and hasn't changed stays the same object, by which a list keeps its place and marks. */
function withKnown<One>(rows: One[], before: readonly One[]): One[] {
  const known = new Map<string, One[]>()
  for (const row of before) {
    const text = JSON.stringify(row)
    known.set(text, [...(known.get(text) ?? []), row])
  }
  return rows.map((row) => known.get(JSON.stringify(row))?.shift() ?? row)
}

/**
 * The rows, count and totals of a list or report. They change together when a reply arrives. The reply to an older
 * request is dropped once there is a newer one. After a failure all stays as it was, and the user can try again. Every
 * request of a search carries its signal, which is aborted by the next search and when the screen closes.
 */
export function useSearch<One = Row>(declare: (signal: AbortSignal) => Search<One>) {
  const rows = shallowRef<One[]>([])
  const count = ref(0)
  /** The last page in sight, from 1. */
  const page = ref(1)
  /** The number of the first row in sight, from 1. */
  const from = ref(1)
  const totals = shallowRef<Row>()
  const totalsState = ref<'none' | 'loading' | 'shown' | 'failed'>('none')
  const state = ref<'idle' | 'searching' | 'adding' | 'failed'>('idle')
  const answered = ref(false)
  /** The last reply held less than was asked for. */
  const short = ref(false)
  /** How many searches have ended. Lists scroll to their first row when this changes. */
  const searches = ref(0)
  const shown = shallowRef<Search<One>>()
  const wanted = shallowRef<Search<One>>()
  const coming = ref(1)
  const nextTurn = useTurns()
  const begin = () => declare(nextTurn())
  let newest = 0
  let newestSum = 0
  let retry = async () => {}

  const pages = computed(() => Math.ceil(count.value / (shown.value?.size ?? 1)))
  /** The page that is coming or in sight. Quick taps count on from it. */
  const turnedTo = computed(() => (state.value === 'searching' ? coming.value : page.value))
  /** No page comes after the last loaded row. */
  const complete = computed(() => short.value || page.value >= pages.value)
  /** The figures in sight are those of an older search: a newer one is on its way or has failed. */
  const stale = computed(() => answered.value && wanted.value !== shown.value)

  const canTurn = (to: number) => !stale.value && to >= 1 && to <= pages.value && to !== turnedTo.value

  /** Loads one page, or the first `span` pages at once. */
  async function load(search: Search<One>, number: number, { add = false, span = 1 } = {}): Promise<void> {
    const token = ++newest
    retry = () => load(search, number, { add, span })
    wanted.value = search
    state.value = add ? 'adding' : 'searching'
    if (!add) coming.value = number
    try {
      const reply = await search.page(number - 1, search.size * span)
      if (token !== newest) return
      if (add) rows.value = [...rows.value, ...reply.rows]
      else rows.value = search === shown.value ? withKnown(reply.rows, rows.value) : reply.rows
      if (!add) from.value = (number - 1) * search.size + 1
      page.value = number + span - 1
      shown.value = search
      if (number === 1) count.value = reply.count ?? reply.rows.length
      short.value = reply.rows.length < search.size * span
      answered.value = true
      state.value = 'idle'
      if (number === 1) void sum(search)
      // Rows have come or gone meanwhile, so that pages overlap or leave some out.
      const haveMoved = () => rows.value.length !== count.value || overlap(rows.value, search.size)
      if (add && complete.value && haveMoved()) void load(search, 1, { span: number })
    } catch (thrown) {
      const failure = Failure.of(thrown)
      if (token !== newest) return
      if (failure instanceof RowsGone) clear()
      state.value = 'failed'
    }
  }

  function clear(): void {
    newest++
    newestSum++
    rows.value = []
    count.value = 0
    page.value = 1
    shown.value = totals.value = undefined
    totalsState.value = 'none'
    state.value = 'idle'
    answered.value = false
  }

  /** Clears the totals first: those of another search would be worse than none. */
  async function sum(search: Search<One>): Promise<void> {
    const token = ++newestSum
    totals.value = undefined
    totalsState.value = search.totals ? 'loading' : 'none'
    try {
      const row = await search.totals?.()
      if (token !== newestSum) return
      totals.value = row
      totalsState.value = row ? 'shown' : 'none'
    } catch (thrown) {
      Failure.of(thrown)
      // A newer search has ended this one.
      if (token === newestSum) totalsState.value = stale.value ? 'none' : 'failed'
    }
  }

  return {
    rows,
    count,
    page,
    pages,
    turnedTo,
    from,
    /** The search that the rows in sight belong to. */
    shown,
    totals,
    totalsState,
    state,
    answered,
    complete,
    searches,
    stale,
    reload: async () => {
      const search = begin()
      await load(search, 1)
      if (search === wanted.value) searches.value++
    },
    /** Loads again what is in sight, so that the list keeps its place. */
    refresh: () => load(begin(), 1, { span: page.value }),
    /** Loads all that the search finds, at once. */
    reloadWhole: async () => {
      await load(begin(), 1, { span: Math.max(1, pages.value) })
      // The count may have been that of an older search.
      if (state.value === 'idle' && !complete.value) await load(shown.value!, 1, { span: pages.value })
    },
    /** The same search from its first row, in pages of another size. */
    resize: async (size: number) => {
      if (wanted.value) await load({ ...wanted.value, size }, 1)
    },
    clear: () => {
      nextTurn()
      clear()
      wanted.value = undefined
    },
    /** Marks what is in sight as outdated, and drops what is on its way. */
    outdate: () => {
      nextTurn()
      newest++
      wanted.value = undefined
      state.value = 'idle'
    },
    canTurn,
    /** Puts another page in the place of the one in sight. */
    turn: async (to: number) => {
      if (shown.value && canTurn(to)) await load(shown.value, to)
    },
    /** Adds the next page. */
    more: async () => {
      if (shown.value && state.value === 'idle' && !complete.value && !stale.value) {
        await load(shown.value, page.value + 1, { add: true })
      }
    },
    retry: () => retry(),
    sumAgain: async () => {
      if (shown.value) await sum(shown.value)
    },
  }
}

export type Results<One = Row> = ReturnType<typeof useSearch<One>>
