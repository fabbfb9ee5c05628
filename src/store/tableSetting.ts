import { defineStore } from 'pinia'
import { storage } from '@/platform/storage'
import { storedRecord } from './stored'

export interface ColumnSetting {
  label: string
  visible: boolean
  /** The user may not hide it. */
  disabled?: boolean
}

export type ColumnSettings = Record<string, ColumnSetting>

/**
 * Which columns each report table shows. A table's default columns come from its declaration, so the stored ones are
 * brought up to date when the report opens.
 */
export const useTableSetting = defineStore('tableSetting', {
  state: () => ({ table: {} as Record<string, ColumnSettings> }),
  actions: {
    initTableSetting() {
      this.table = storedRecord('tableSetting')
    },
    /** Adds the columns that are new since the settings were stored, and drops those that are gone. */
    declare(name: string, defaults: ColumnSettings) {
      const stored = Object.entries(this.table[name] ?? {})
      const kept = Object.fromEntries(stored.filter(([field, column]) => field in defaults && column))
      this.SetSettingStorage([name, { ...kept, ...without(defaults, kept) }])
    },
    SetSettingStorage([name, columns]: [string, ColumnSettings]) {
      this.table[name] = columns
      storage.set('tableSetting', this.table)
    },
  },
})

const without = (columns: ColumnSettings, known: ColumnSettings) =>
  Object.fromEntries(Object.entries(columns).filter(([field]) => !(field in known)))
