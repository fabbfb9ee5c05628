/*
 * Declares the row screen for two kinds of bill with one function that takes the kind. The kind
 * picks the line spec and the SQL file, while both kinds write their rows to mak_StockList.
 */
import { entryScreen } from '@/bill/entryScreen'
import { goods } from '@/bill/goods'
import { stockPage } from '@/bill/goods/stockBills'
import { billKinds } from '@/bill/kinds'
import { endSection } from './finishing'
import { filesOf, isRepair } from './kinds'
import { endSectionReceiptRows, endSectionRepairRows } from './lines'

/** Receipts and repairs with one row for each style. */
export default entryScreen([billKinds.endSectionReceipt2, billKinds.endSectionRepair2], (kind) => {
  const common = endSection(kind)
  // The shared declaration is spread first, so the `page` and `lines` given here win.
  return {
    ...common.declaration,
    page: { ...stockPage, sendsFieldInfo: false },
    lines: goods({
      ...common.goods,
      spec: isRepair(kind) ? endSectionRepairRows : endSectionReceiptRows,
      lines: { file: `${filesOf(kind)}_DetailEdit.Sql` },
      reversed: true,
      tables: { rows: 'mak_StockList' },
    }),
  }
})
