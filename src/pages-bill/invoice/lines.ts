/*
 * Builds the lines of a cloth bill from the cells, columns and prices of `pieceLines`, adding the
 * supplier, a note and the two parties. The lines are returned together with `reprice`, so that
 * the bill's header can renew the prices.
 */
import { colourCode, demand, lineSupplier, note, width } from '@/bill/cloth/cells'
import { selling } from '@/bill/cloth/formulas'
import { colourKey, lengthChecks, pieceLines, priceChecks } from '@/bill/cloth/pieceLines'
import { useUnit } from '@/bill/cloth/prices'
import type { PartyField } from '@/bill/header/types'
import { plain } from '@/bill/plain'
import { isSet, keyOfParty, linesIn } from '@/bill/plain/cells'

/** Lines of cloth by the piece that leave `from` and arrive at `to`; one of the two is the customer. */
export function soldLines(customer: PartyField, { from, to }: Record<'from' | 'to', PartyField>) {
  // Prices go by the customer in either direction; `from` and `to` matter only for the columns
  // FOrgan1Key and FOrgan2Key. The deduction is read from FuseNum000 and saved there again.
  const { shared, rows, columns, reprice, ...cells } = pieceLines({
    side: selling,
    partner: customer,
    prices: 'GetSale3Price.sql',
    deduction: { label: '空差', from: 'FuseNum000' },
  })
  // The wider copy of the note is for display; the FRemark column below refers to `note` itself.
  const last = [width, colourCode, { ...note, span: 3 }]
  const lines = plain({
    ...shared,
    cells: [...rows.cloth, lineSupplier, ...rows.measures, ...rows.converted, cells.money, ...last],
    read: linesIn('CustomerSale3_DetailEdit.Sql'),
    columns: {
      ...columns.cloth,
      FOrgan1Key: keyOfParty(from),
      FOrgan2Key: keyOfParty(to),
      ...columns.measures,
      FNum: cells.quantity,
      FuseNum000: cells.deduction,
      ...columns.converted,
      FRemark: note,
      FColorkey: colourKey,
      FSupplierKey: { onceChosen: lineSupplier },
    },
    lineChecks: [...lengthChecks, demand((line) => isSet(line, useUnit), '请选择单位'), ...priceChecks],
  })
  return { lines, reprice }
}
