import { defineStore } from 'pinia'
import { storage } from '@/platform/storage'
import { merged, storedRecord } from './stored'

interface TableSort {
  /** A field with " ASC" or " DESC"; empty while the user has chosen none. */
  value: string
  default: string
}

const chosen = (order: string): TableSort => ({ value: order, default: order })

const defaults = (): Record<string, TableSort> => ({
  virtualInventory: chosen('FMaterialCode DESC'),
  virtualInventoryColor: chosen('FMaterialCode DESC'),
  reportGoodsBuyInfoSale: chosen('FFormDate DESC'),
  reportGoodsBuyInfoSale2: chosen('FNetSalesNum DESC'),
  reportSupplyGoods: chosen('FNum DESC'),
  reportSaleDate: chosen('FXSMoney DESC'),
  reportSaleTotal: chosen('FJSXMoney DESC'),
  reportProfit: chosen('FLRMoney DESC'),
  reportSaleProfit: chosen('FLRMoney DESC'),
  reportFinishedProduct: chosen('FNum DESC'),
  reportFinishedProduct2: {
    value: '',
    default: 'FStoreName ASC, FMaterialCode ASC, FSizeName ASC, FColorName ASC',
  },
  reportTotalStock: chosen('FQMNum DESC'),
  saleDetailsDay: chosen('FDebtMoney ASC'),
  saleDetailsDay2: chosen('FFormDate DESC'),
})

/** The order of the reports that sort by their column headers. */
export const useTableSort = defineStore('tableSort', {
  state: () => ({ table: defaults() }),
  actions: {
    initTableSort() {
      const stored = storedRecord('tableSort')
      for (const [name, sort] of Object.entries(defaults())) {
        // Earlier versions stored a plain text, which counts as nothing stored.
        this.table[name] = { ...merged(sort, stored[name]), default: sort.default }
      }
      storage.set('tableSort', this.table)
    },
    SetTableSort([name, value]: [string, string]) {
      this.table[name] = { default: '', ...this.table[name], value }
      storage.set('tableSort', this.table)
    },
  },
})
