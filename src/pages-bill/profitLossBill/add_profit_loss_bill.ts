/*
 * Declares one entry screen for two kinds of bill that are entered as grids. The kind reaches the
 * load query as the number $rep_kind$. gainAndLoss and countedGoods get the same store, so the
 * header, the lines and the price lookup follow one warehouse.
 */
import { entryScreen } from '@/bill/entryScreen'
import { goods } from '@/bill/goods'
import { onePriceGrid } from '@/bill/goods/columns'
import { stockGrids, stockPage } from '@/bill/goods/stockBills'
import { need } from '@/bill/header/fields'
import { storeField, storesOfGoods } from '@/bill/header/stores'
import { billKinds } from '@/bill/kinds'
import { countedGoods, gainAndLoss } from './gainAndLoss'

/**
 * Loaded from FStorageKey and FStorageName, whereas gainAndLoss passes the same field on as
 * FOrgan2Key; the two names are not interchangeable.
 */
const store = storeField({ picker: storesOfGoods, hint: '请选择', from: { key: 'FStorageKey', name: 'FStorageName' } })

/** What a warehouse has gained or lost, or began with; a grid of signed quantities for each style. */
export default entryScreen([billKinds.profitLoss, billKinds.openingStock], ({ kind }) => ({
  ...gainAndLoss(store),
  page: stockPage,
  load: { file: 'Init_ProfitAndLoss_MainEdit.Sql', params: { $rep_kind$: Number(kind) }, statusKey: 'FKey' },
  lines: goods({
    ...stockGrids,
    ...countedGoods(store),
    spec: onePriceGrid,
    cells: { file: 'Init_ProfitAndLoss_DetailEdit.Sql' },
    needs: [need(store, '请先选择调出仓库')],
  }),
}))
