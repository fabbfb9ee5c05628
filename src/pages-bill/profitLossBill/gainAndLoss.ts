import type { Goods } from '@/bill/goods'
import { pricedStock } from '@/bill/goods/stockBills'
import { date, need, number, remark, state } from '@/bill/header/fields'
import { money, quantity } from '@/bill/header/totals'
import type { PartyField } from '@/bill/header/types'
import type { BillDeclaration } from '@/bill/types'

/** What gain and loss and opening stock share, with grids or with rows: one warehouse, which also decides the price. */
export const gainAndLoss = (store: PartyField) =>
  ({
    ...pricedStock({ FOrgan2Key: store }),
    header: [store, state, number, { ...date, wide: true }, quantity, money, remark],
    checks: [need(store, '请选择仓库')],
  }) satisfies Partial<BillDeclaration>

export const countedGoods = (store: PartyField) =>
  ({
    onEveryLine: { FOrgan2Key: store },
    price: { file: 'Init_ProfitAndLossWithPrice.Sql', for: store },
  }) satisfies Partial<Goods>
