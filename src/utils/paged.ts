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
  let pages = 0
  let search = 0

  async function fetchPage(index: number, token: number): Promise<void> {
    state.value = index ? 'adding' : 'searching'
    try {
      const page = await load(index, size)
      if (token !== search) return
      rows.value = index ? [...rows.value, ...page.rows] : page.rows
      count.value = page.count ?? (index ? count.value : page.rows.length)
      pages = index + 1
      answered.value = true
      state.value = 'idle'
    } catch {
      if (token === search) state.value = 'failed'
    }
  }

  const complete = computed(() => rows.value.length >= count.value)

  return {
    rows,
    count,
    state,
    answered,
    complete,
    reload: () => {
      pages = 0
      return fetchPage(0, ++search)
    },
    more: async () => {
      if (state.value === 'idle' && answered.value && !complete.value) await fetchPage(pages, search)
    },
    retry: () => fetchPage(pages, search),
  }
}

export type Paged<Row> = ReturnType<typeof usePaged<Row>>
