import { defineStore } from 'pinia'
import { storage } from '@/platform/storage'
import { merged, storedRecord } from './stored'

interface TableFlags {
  /** The left columns stay in place while the others scroll. */
  freeze: boolean
  /** The season filter follows the current month. */
  nowSeason?: boolean
}

const tables =
  'SalesDetailsDay ModelBusinesAnalysis DetailsByOrder DetailsBySales DetailsByReturn DetailsByOrder2' +
  ' DetailsBySales2 DetailsByReturn2 ReportOrderExecutionInfoCustomer ReportOrderExecutionInfoCustomer2' +
  ' ReportOrderExecutionInfoCustomer3 ReportOrderExecutionInfoCustomer4 ReportOrderExecutionInfoCustomer5' +
  ' OrderOweGoodsCustomerColorSize OrderOweGoodsCustomer ReportSaleDate ReportGoodsBuyInfoSale2' +
  ' ReportGoodsBuyInfoSale CustomerInfoDetail SupplierInfoDetail OutProductionTotal OutProductionDetail' +
  ' SecProcessTotal SecProcessDetail CashBankTotal CashBankDetail ReportSaleProfit ReportProfit' +
  ' ReceiptGoodsDetail ReceiptReturnGoodsDetail NetReceiptGoodsDetail ProductionReceiptDetail1' +
  ' ProductionReceiptDetail2 PurchaseReturn2Detail AllotDetail AllotDetail2 LossBillDetail LossBillDetail2' +
  ' ProfitBillDetail ProfitBillDetail2 EndSectionReceiptDetail EndSectionRepairDetail EndSectionReceiptDetail2' +
  ' EndSectionRepairDetail2 MaterialErp MeterialInventory InventorySize ReportFinishedProduct2' +
  ' ReportFinishedProduct ClippingCondition ClippingCondition2 VirtualInventoryColorSize VirtualInventoryColor' +
  ' VirtualInventory ReportTotalStock ReportAllTotal'

const seasonal = ['VirtualInventoryColorSize', 'VirtualInventoryColor', 'VirtualInventory']

const defaults = (): Record<string, TableFlags> =>
  Object.fromEntries(
    tables.split(' ').map((name) => [name, { freeze: true, ...(seasonal.includes(name) && { nowSeason: false }) }]),
  )

/** Flags of each report table, by the report's own key. */
export const useTableConfig = defineStore('tableConfig', {
  state: () => ({ tables: defaults() }),
  actions: {
    initTableConfig() {
      const stored = storedRecord('tableConfig')
      for (const [name, flags] of Object.entries(defaults())) this.tables[name] = merged(flags, stored[name])
      storage.set('tableConfig', this.tables)
    },
    SetTableConfigItemStorage([name, flag, value]: [string, keyof TableFlags, boolean]) {
      this.tables[name] = { freeze: true, ...this.tables[name], [flag]: value }
      storage.set('tableConfig', this.tables)
    },
  },
})
