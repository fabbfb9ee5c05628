import { shallowRef } from 'vue'
import { chooseOne } from '@/components/sheets'
import { storage } from '@/platform/storage'
import { orderBy } from './sql'

/** The columns that a list can be sorted by, each under its label. */
export type SortFields = Readonly<Record<string, string>>

interface Sort {
  /** As the server gets it: FName ASC. */
  orderBy: string
  /** As the sort button shows it: 名称(↑). */
  orderByText: string
}

const directions = { '↑': 'ASC', '↓': 'DESC' }

/**
 * The order of a list, which opens as the user last sorted it on this screen. Screens whose routes end alike share one
 * order, and each `kind` of a screen has its own. Without a route nothing is remembered. A reset sets `cleared`.
 */
export function rememberedSort(fields: SortFields, initial: string, route?: string, kind = '', cleared = initial) {
  const untouched: Sort = { orderBy: initial, orderByText: '排序' }
  const key = route && `sort_${route.split('/').at(-1)}${kind && `_${kind}`}`
  const sort = shallowRef(untouched)

  const stored = key ? storage.get<Partial<Sort>>(key) : undefined
  if (stored && (stored.orderBy === cleared || orderBy(stored.orderBy, Object.values(fields), ''))) {
    sort.value = { orderBy: String(stored.orderBy), orderByText: String(stored.orderByText ?? untouched.orderByText) }
  }

  function set(next: Sort): void {
    sort.value = next
    if (key) storage.set(key, next)
  }

  return {
    sort,
    reset: () => set({ ...untouched, orderBy: cleared }),
    /** Lets the user choose a column and a direction; true when one was chosen. */
    async choose(): Promise<boolean> {
      const choices = Object.entries(fields).flatMap(([label, field]) =>
        Object.entries(directions).map(([arrow, direction]): Sort => ({
          orderBy: `${field} ${direction}`,
          orderByText: `${label}(${arrow})`,
        })),
      )
      const labels = choices.map((choice) => choice.orderByText)
      const at = await chooseOne(labels, { title: '排序', current: sort.value.orderByText })
      if (at === undefined) return false
      set(choices[at]!)
      return true
    },
  }
}
