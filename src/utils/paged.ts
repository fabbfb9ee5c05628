import { computed, ref, shallowRef } from 'vue'

export interface Page<Row> {
  rows: Row[]
  /** Rows of the whole result; comes with the first page. */
  count?: number
}

/**
 * Rows that arrive page by page. A newer search drops the replies of an older one; rows, count and page number
 * change together, when a reply has arrived, so a failed page can simply be asked for again.
 */
export function usePaged<Row>(load: (index: number, size: number) => Promise<Page<Row>>, size = 20) {
  const rows = shallowRef<Row[]>([])
  const count = ref(0)
  const state = ref<'idle' | 'searching' | 'adding' | 'failed'>('idle')
  /** A first answer has come, so that "nothing found" means it. */
  const answered = ref(false)
  /** The rows on show are those of an older search: a newer one is on its way or has failed. */
  const stale = ref(false)
  /** Counts the answered searches: each one starts at its first row. */
  const searches = ref(0)
  let pages = 0
  let search = 0

  async function fetchPage(index: number, token: number, limit = size): Promise<void> {
    state.value = index ? 'adding' : 'searching'
    if (!index) stale.value = rows.value.length > 0
    try {
      const page = await load(index, limit)
      if (token !== search) return
      rows.value = index ? [...rows.value, ...page.rows] : page.rows
      count.value = page.count ?? (index ? count.value : page.rows.length)
      pages = index + Math.ceil(limit / size)
      answered.value = true
      stale.value = false
      state.value = 'idle'
    } catch {
      if (token === search) state.value = 'failed'
    }
  }

  function reload(limit = size): Promise<void> {
    pages = 0
    return fetchPage(0, ++search, limit)
  }

  const complete = computed(() => rows.value.length >= count.value)

  return {
    rows,
    count,
    state,
    answered,
    stale,
    complete,
    searches,
    reload: async () => {
      await reload()
      searches.value++
    },
    /** Loads again as many rows as there are, so that the list keeps its place. */
    refresh: () => reload(Math.max(size, rows.value.length)),
    /** Loads all that the search finds, at once. */
    async reloadWhole(): Promise<void> {
      await reload(Math.max(size, count.value))
      // The count may have been that of an older search.
      if (state.value === 'idle' && !complete.value) await reload(count.value)
    },
    clear() {
      search++
      rows.value = []
      count.value = 0
      state.value = 'idle'
      answered.value = stale.value = false
    },
    more: async () => {
      if (state.value === 'idle' && answered.value && !complete.value) await fetchPage(pages, search)
    },
    retry: () => fetchPage(pages, search),
  }
}

export type Paged<Row> = ReturnType<typeof usePaged<Row>>
