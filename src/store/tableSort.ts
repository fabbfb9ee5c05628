import { defineStore } from 'pinia'
import { storage } from '@/platform/storage'
import { merged, storedRecord } from './stored'

interface TableSort {
  /** A field with " ASC" or " DESC"; empty while the user has chosen none. */
  value: string
  default: string
}

/** The order of the reports that sort by their column headers. The first one comes from a report's own declaration. */
export const useTableSort = defineStore('tableSort', {
  state: () => ({ table: {} as Record<string, TableSort> }),
  actions: {
    initTableSort() {
      this.table = storedRecord('tableSort')
    },
    /** Sorts the table in this order until the user has chosen one. */
    declare(name: string, order: string) {
      // No header stands for an order by several columns.
      const first = { value: order.includes(',') ? '' : order, default: order }
      this.table[name] = { ...merged(first, this.table[name]), default: order }
      storage.set('tableSort', this.table)
    },
    SetTableSort([name, value]: [string, string]) {
      this.table[name] = { default: '', ...this.table[name], value }
      storage.set('tableSort', this.table)
    },
  },
})
