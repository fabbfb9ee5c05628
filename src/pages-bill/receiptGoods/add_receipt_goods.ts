/*
 * Declares one entry screen for goods delivered into a warehouse and goods sent back. Two choices
 * shape it: the kind of bill decides the warehouse column, the load file and the grid, and
 * buysGoods decides whether the partner is a supplier or a factory. The partner and store fields
 * made from these choices are then shared by the header, the columns, the checks and the lines.
 */
import { entryScreen } from '@/bill/entryScreen'
import { goods } from '@/bill/goods'
import { mendKeys } from '@/bill/goods/preparations'
import { stockGrids } from '@/bill/goods/stockBills'
import { author, billNumber, changeType, kindNumber, nameOf } from '@/bill/header/columns'
import { date, need, needLines, number, party, remark, state } from '@/bill/header/fields'
import { salesman } from '@/bill/header/staff'
import { storeField } from '@/bill/header/stores'
import { money, quantity } from '@/bill/header/totals'
import type { PartyField } from '@/bill/header/types'
import { billKinds } from '@/bill/kinds'
import { tablePage } from '@/bill/patterns'
import { systemParam } from '@/store/common'
import { receivedGoodsGrid, returnedGoodsGrid } from './lines'
import { billTitle, buysGoods, receiptKinds } from './wording'

/**
 * Label, type and picker route change together, so a partner is never shown under one name and
 * picked from the list of the other.
 */
const partners = {
  supplier: { label: '供应商', type: 'supplier', route: '/pages-devovi/base/suppiler' },
  factory: { label: '加工厂', type: 'factory', route: '/pages-devovi/base/base_btype?kind=WX' },
} as const

/**
 * Setting more to undefined after the spread overrides whatever salesman gives for it.
 */
const tracer: PartyField = { ...salesman({ name: 'FTRMan' }), more: undefined }

/** A factory delivers goods into a warehouse, or gets them back; a grid and one price for each style. */
export default entryScreen(receiptKinds, (kind) => {
  const isReturn = kind === billKinds.goodsReturn
  // The side on which the warehouse stands: FOrgan1 for a return, FOrgan2 for a receipt. It names
  // the loaded key and name, the standard value and the saved column, which therefore stay in
  // step.
  const stem = isReturn ? 'FOrgan1' : 'FOrgan2'
  // Asked each time the screen is built for a kind, not once when the module loads.
  const { label, type, route } = partners[buysGoods() ? 'supplier' : 'factory']
  const partner = party({
    id: 'partner',
    label,
    wide: true,
    picker: { route, event: 'factoryData' },
    from: { key: 'FOrganKey', name: 'FOrganName' },
    standard: { type, stem: 'FOrgan' },
    printedAs: 'FClientName',
  })
  // Made inside the function, as its keys depend on the stem: a return reads FOrgan1Key and
  // FOrgan1Name.
  const store = storeField({ from: { key: `${stem}Key`, name: `${stem}Name` }, standard: { type: 'store', stem } })
  // Goes to both the cells and the sizes, so the two queries are asked about the same kind of
  // bill.
  const params = { $rep_kind$: kind.kind }

  // The page keeps the parameters of tablePage and appends 82006, the one that mayPick reads
  // further down.
  return {
    page: {
      ...tablePage,
      params: [...tablePage.params, 82006],
      ignoresEmpty: false,
      capitalKey: true,
      cloudPrintsWhileChanged: false,
    },
    title: billTitle(kind),
    header: [partner, state, store, number, quantity, money, date, tracer, remark],
    totals: [quantity, money],
    load: {
      file: isReturn ? 'OutSourceRetrnGoods_MainEdit.Sql' : 'OutSourceRecGoods_MainEdit.Sql',
      statusKey: 'FApproveStateKey',
    },
    table: 'sto_Stock',
    columns: {
      FCode: billNumber,
      FFormDate: date,
      FOrganKey: partner,
      FRemark: remark,
      FKind: kindNumber,
      FTotalNum: quantity,
      FTotalMoney: money,
      FTRman: nameOf(tracer),
      ...author(),
      __type: changeType,
      [`${stem}Key`]: store,
    },
    saves: ['header', 'state', 'cells', 'log', 'styles', 'sizes'],
    checks: [need(partner, '请选择加工厂'), need(store, '请选择仓库'), needLines('业务数据至少输入一条')],
    lines: goods({
      spec: isReturn ? returnedGoodsGrid : receivedGoodsGrid,
      prepare: [mendKeys('UpdateSzieColorPurStoreBillMasterKey.Sql')],
      lines: stockGrids.lines,
      cells: { file: 'OutSourceRecGoods_DetailEdit.Sql', params },
      sizes: { ...stockGrids.sizes, params },
      tables: { ...stockGrids.tables, cells: 'sto_StockList' },
      // The cells of a return name the warehouse on both sides.
      onEveryLine: { [`${stem}Key`]: store, FOrgan2Key: store, FOrganKey: partner },
      price: { file: 'GetOutSourceRecGoodsPrice.Sql', for: partner },
      needs: [need(partner, `请先选择${label}`)],
      // A return may always pick and does not ask for the parameter; a receipt may only when
      // systemParam gives exactly the number 0, since the comparison is strict.
      more: () => ({ mayPick: isReturn || systemParam(82006, 1) === 0 }),
    }),
  }
})
