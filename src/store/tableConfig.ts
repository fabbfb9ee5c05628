import { defineStore } from 'pinia'
import { storage } from '@/platform/storage'
import { storedRecord } from './stored'

interface TableFlags {
  /** The left columns stay in place while the others scroll; they do until the user says otherwise. */
  freeze: boolean
  /** The season filter follows the current month. */
  nowSeason?: boolean
}

/** The keys of "tableConfig" that aren't just the table's name with a capital. They are stored so. */
const ownKeys: Readonly<Record<string, string>> = {
  materialInventory: 'MeterialInventory',
  receiptGoodsDetail1: 'ReceiptGoodsDetail',
  receiptGoodsDetail2: 'ReceiptReturnGoodsDetail',
  receiptGoodsDetail3: 'NetReceiptGoodsDetail',
  saleDetailsDay: 'SalesDetailsDay',
}

/** The key of a table's flags. */
export const flagsKey = (table: string) => ownKeys[table] ?? table.charAt(0).toUpperCase() + table.slice(1)

/** Flags of each report table that the user has set, by their keys. */
export const useTableConfig = defineStore('tableConfig', {
  state: () => ({ tables: {} as Record<string, TableFlags> }),
  actions: {
    initTableConfig() {
      this.tables = storedRecord('tableConfig')
    },
    SetTableConfigItemStorage([name, flag, value]: [string, keyof TableFlags, boolean]) {
      this.tables[name] = { freeze: true, ...this.tables[name], [flag]: value }
      storage.set('tableConfig', this.tables)
    },
  },
})
