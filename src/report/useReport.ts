/*
 * Ties the filters, sort order and search of one report to the events of its screen. Opening,
 * searching, clearing and reloading go through `begin`, which waits for the drawing, asks
 * `allowed` and then reloads. Screen events go through `refresh`, which asks but doesn't wait. The
 * search callback reads filters, order and page when it runs, so a change has to be made before
 * the search is begun.
 */
import { nextTick } from 'vue'
import { toast } from '@/components/dialogs'
import { useScreen } from '@/screens/useScreen'
import { rememberedSort } from '@/utils/rememberedSort'
import type { Row } from '@/utils/rows'
import { useSearch } from '@/utils/search'
import { searchOf, type Wanted } from './query'
import { refuseSlips } from './slips'
import type { AnyReport, Cause, OpenReport, PickFilter, RowTap, WheelFilter } from './types'
import { useFilters } from './useFilters'

/** What a report does, however it is drawn. */
export function useReport<Declaration extends AnyReport>(declaration: Declaration, page: () => Wanted) {
  refuseSlips(declaration)
  const { setTitle, onShow, onReload } = useScreen()
  setTitle(declaration.title, declaration.module)

  const filters = useFilters(declaration.filters)
  const { values } = filters
  const sort = useSort(declaration)
  let searched = ''
  const results = useSearch((signal) => {
    filters.renewDays()
    // Taken after `renewDays`, so it holds the days really searched for. `allowed` compares
    // against it to tell whether the results still fit the filters.
    searched = JSON.stringify(values)
    // The copy keeps this search on its own values: a later choice replaces an entry of `values`,
    // not of the copy.
    return searchOf(declaration, { values: { ...values }, signal }, { order: sort.order(), ...page() })
  })

  function allowed(cause: Cause): boolean {
    const refusal = declaration.refuses?.(values, cause)
    // Only undefined lets the search go ahead. An empty text refuses too, but without a toast.
    if (refusal === undefined) return true
    if (refusal) toast(refusal)
    if (cause === 'clearing' && 'card' in declaration) results.clear()
    else if (JSON.stringify(values) !== searched) results.outdate()
    return false
  }

  async function begin(cause: Cause): Promise<void> {
    // What stands under a table can follow from the filters. It has to be drawn before we know how many rows fit.
    await nextTick()
    if (allowed(cause)) await results.reload()
  }
  const search = () => begin('searching')
  const refresh = () => allowed('opening') && void ('card' in declaration ? results.refresh() : results.reload())

  /** Coming back from a picker or a bill loads nothing: they say themselves when the list has to load again. */
  let comesBackQuietly = true
  onReload(refresh)
  onShow(() => {
    // `renewDays` stands first because it has to move the days even when there is no answer yet
    // that could be outdated.
    const outdated = filters.renewDays() && results.answered.value
    // A changed day reloads even after a quiet return. The first showing is quiet as well, as
    // `start` does that load.
    if (outdated || (declaration.reloadOnShow && !comesBackQuietly)) refresh()
    comesBackQuietly = false
  })

  const open: OpenReport = { values, search }
  return {
    ...open,
    declaration,
    filters,
    results: { ...results, reload: () => begin('reloading') },
    sortText: sort.text,
    start: () => begin('opening'),
    async chooseSort() {
      if (await sort.choose()) await search()
    },
    // Filters and sort are both emptied before `begin`, so `refuses` sees the emptied values and
    // one search covers both.
    async clear() {
      filters.clear()
      sort.clear()
      await begin('clearing')
    },
    choose(filter: PickFilter | WheelFilter) {
      // Only a pick sets the flag here; `||=` keeps a wheel from taking back a quiet return
      // already due.
      comesBackQuietly ||= filter.kind === 'pick'
      return filters.choose(filter)
    },
    /** A link of a row was tapped. */
    follow(tap: RowTap, row: Row) {
      comesBackQuietly = true
      tap(row, open)
    },
  }
}

export type Report = ReturnType<typeof useReport>

/**
 * Only an object gives the user a choice of order. A text or function is a fixed order, read anew
 * for each search, and then there is no sort text.
 */
function useSort(declaration: AnyReport) {
  const { route, param } = useScreen()
  const { sort: declared } = declaration
  const sorting = typeof declared === 'object' ? declared : undefined
  const declaredOrder = () =>
    typeof declared === 'function' ? declared() : typeof declared === 'string' ? declared : undefined
  const { fields = {}, initial = '', onClear = 'card' in declaration ? 'keep' : 'reset' } = sorting ?? {}
  const cleared = typeof onClear === 'object' ? onClear.order : initial
  const remembers = sorting && !sorting.forgotten
  const { sort, choose, reset } = rememberedSort(fields, initial, remembers ? route : undefined, param('kind'), cleared)
  return {
    choose,
    /** What the sort button says; none where the user has no choice. */
    text: () => sorting && sort.value.orderByText,
    // With `onlyChosen`, an order still equal to `initial` counts as not chosen. `declaredOrder`
    // then gives undefined, since `declared` is an object.
    order: () =>
      !sorting || (sorting.onlyChosen && sort.value.orderBy === initial) ? declaredOrder() : sort.value.orderBy,
    clear: () => onClear !== 'keep' && reset(),
  }
}
