import { entryScreen } from '@/bill/entryScreen'
import { goods } from '@/bill/goods'
import { stockGrids, stockPage } from '@/bill/goods/stockBills'
import { billKinds } from '@/bill/kinds'
import { endSection } from './finishing'
import { filesOf, isRepair } from './kinds'
import { endSectionReceiptGrid, endSectionRepairGrid } from './lines'

/** mak_StockList holds the style lines of a receipt, and the cells of a repair. */
const receiptTables = { cells: 'mak_StockList_KHNew', styles: 'mak_StockList', sizes: 'com_SMInputList' }
const repairTables = { cells: 'mak_StockList', styles: 'mak_StockList_Kh', sizes: 'com_SMInputList' }

/** Receipts and repairs with a grid of colours and sizes for each style. */
export default entryScreen([billKinds.endSectionReceipt, billKinds.endSectionRepair], (kind) => {
  const common = endSection(kind)
  return {
    ...common.declaration,
    page: stockPage,
    lines: goods({
      ...common.goods,
      spec: isRepair(kind) ? endSectionRepairGrid : endSectionReceiptGrid,
      lines: { file: `${filesOf(kind)}_StockList_KH.Sql` },
      cells: { file: `${filesOf(kind)}_DetailEdit.Sql` },
      sizes: stockGrids.sizes,
      tables: isRepair(kind) ? repairTables : receiptTables,
    }),
  }
})
