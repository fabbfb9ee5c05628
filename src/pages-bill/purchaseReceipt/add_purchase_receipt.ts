/*
 * Declares one entry screen for cloth received from a supplier and cloth returned to him. The kind
 * decides the warehouse column of the header and the price file of the lines; the rest is common.
 * The supplier, buyer and payment fields are made once for both kinds, while the warehouse field
 * is made for each and handed to lines.
 */
import { colourCode, note, width } from '@/bill/cloth/cells'
import { buying } from '@/bill/cloth/formulas'
import { billRemark, buyer, code, maker, supplierNamedIn } from '@/bill/cloth/header'
import { clothStore, otherMoney, pieceBill, settled } from '@/bill/cloth/pieceBill'
import { colourKey, lengthChecks, pieceLines, priceChecks } from '@/bill/cloth/pieceLines'
import { entryScreen } from '@/bill/entryScreen'
import { balance } from '@/bill/header/balance'
import { billNumber, kindNumber, nameOf } from '@/bill/header/columns'
import { date, need, state } from '@/bill/header/fields'
import type { PartyField } from '@/bill/header/types'
import { billKinds } from '@/bill/kinds'
import { plain } from '@/bill/plain'
import { keyOfParty, linesIn } from '@/bill/plain/cells'

/**
 * Takes the same buying as pieceLines below, so that the totals and the lines work with one set of
 * formulas.
 */
const { page, totals } = pieceBill(buying)
const supplier = supplierNamedIn('FSupplierName')
const boughtBy = buyer('FTRMan')
/**
 * The three belong together: paid and account stand in the header, and check has to be among the
 * checks of the screen.
 */
const { paid, account, check } = settled('付款', { key: 'FPayAccKey', name: 'FPayAccName' })

/**
 * Lays out the cells of a line and maps them to columns. The caller gives the price file, as a
 * return looks its prices up elsewhere than a receipt.
 */
function lines(store: PartyField, prices: string) {
  const shrinkage = { label: '缩水数', tip: '缩水率', from: 'FTempNum00' }
  // Takes out the three grouped parts; cells keeps the remaining ones, such as counted, quantity,
  // money and deduction.
  const { shared, rows, columns, ...cells } = pieceLines({
    side: buying,
    partner: supplier,
    prices,
    deduction: shrinkage,
  })
  // Held in a constant because it is used twice, as a cell and as a column, and both must be the
  // same object.
  const reconciled = cells.counted('net', '对账数量', 'FUseNum002')
  const reconciledMoney = cells.counted('netMoney', '对账金额', 'FMoney002')
  const last = [reconciledMoney, cells.money, colourCode, { ...note, span: 2 }]
  // shared is spread first, so the cells, columns and checks given here win over any it brings.
  return plain({
    ...shared,
    cells: [...rows.cloth, width, ...rows.measures, reconciled, ...rows.converted, ...last],
    read: linesIn('PurchasingStorage3_DetailEdit.Sql'),
    columns: {
      ...columns.cloth,
      // On a return too, whose header has it in FOrgan1Key.
      FOrgan2Key: keyOfParty(store),
      ...columns.measures,
      FUseNum002: reconciled,
      FNum: cells.quantity,
      FTempNum00: cells.deduction,
      ...columns.converted,
      FMoney002: reconciledMoney,
      FRemark: note,
      FColorkey: colourKey,
    },
    lineChecks: [...lengthChecks, ...priceChecks],
  })
}

/** Cloth by the piece that comes from a supplier, or goes back to him. */
export default entryScreen([billKinds.purchaseReceipt, billKinds.purchaseReturn], (kind) => {
  const arrives = kind === billKinds.purchaseReceipt
  // Used for the field and for the computed column key, so the two agree: a receipt fills
  // FOrgan2Key in the header, a return FOrgan1Key.
  const stem = arrives ? 'FOrgan2' : 'FOrgan1'
  const store = clothStore(stem)
  // Without as const, wide would widen to boolean here, since the array has no declared type.
  const more = [boughtBy, paid, otherMoney, { ...account, wide: true } as const, billRemark]
  return {
    page,
    header: [supplier, state, store, date, ...totals.fields, code, ...more],
    totals: totals.all,
    load: { file: 'PurchasingStorage3_MainEdit.Sql', statusKey: 'FApproverKey' },
    table: 'sto_Stock',
    columns: {
      FCode: billNumber,
      FFormDate: date,
      FRemark: billRemark,
      FKind: kindNumber,
      FTotalNum: totals.quantity,
      FTotalMoney: totals.money,
      FTotalNum02: totals.pieces,
      Ftrman: nameOf(boughtBy),
      FOtherMoney: otherMoney,
      FRecvMoney: paid,
      ...maker,
      FPayAccKey: { onceChosen: account },
      FOrganKey: supplier,
      [`${stem}Key`]: store,
    },
    lines: lines(store, arrives ? 'GetPurchasing3Price.sql' : 'GetPurchasingRet3Price.sql'),
    checks: [need(store, '请选择仓库'), need(supplier, '请选择供应商'), check],
    extras: [balance(supplier).extra],
  }
})
