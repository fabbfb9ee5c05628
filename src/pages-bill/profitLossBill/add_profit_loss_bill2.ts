/*
 * Declares the entry screen for the two kinds of stock bill that have rows instead of grids. It
 * shares its header, checks and price lookup with the grid screen through gainAndLoss and
 * countedGoods, and adds its own row layout and table.
 */
import { entryScreen } from '@/bill/entryScreen'
import { goods } from '@/bill/goods'
import { stockPage } from '@/bill/goods/stockBills'
import { need } from '@/bill/header/fields'
import { storeField, storesOfGoods } from '@/bill/header/stores'
import { billKinds } from '@/bill/kinds'
import { countedGoods, gainAndLoss } from './gainAndLoss'
import { gainAndLossRows } from './lines'

/**
 * The same object must go to gainAndLoss, countedGoods and gainAndLossRows, or the header and the
 * lines would refer to different warehouses.
 */
const store = storeField({ picker: storesOfGoods, from: { key: 'StoreKey', name: 'FStoreName' } })

/** Gain and loss or opening stock with one row for each style, which may name its supplier. */
export default entryScreen([billKinds.profitLoss2, billKinds.openingStock2], {
  ...gainAndLoss(store),
  page: { ...stockPage, sendsFieldInfo: false },
  table: 'sto_Stock',
  load: { file: 'Init_ProfitAndLoss2_MainEdit.Sql', statusKey: 'FKey' },
  lines: goods({
    ...countedGoods(store),
    spec: gainAndLossRows(store),
    lines: { file: 'Init_ProfitAndLoss2_DetailEdit.Sql' },
    reversed: true,
    tables: { rows: 'sto_StockList' },
    needs: [need(store, '请先选择仓库')],
  }),
})
