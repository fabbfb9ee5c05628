/*
 * Holds what the lists of goods and of materials share: the base declaration, the texts of a row
 * and the facts that depend on the user. `marketValue` and `visibleCosts` give an empty object to
 * a user without the right, so that the label disappears together with the figure.
 */
import { globalData } from '@/store/login'
import type { Row } from '@/utils/rows'
import { named, twoByTwo } from './texts'
import type { Facts, ListDef, RowText } from './types'

/** What the lists of goods and of materials have in common. */
export const goodsList = (totals: string): ListDef => ({
  fuzzy: 'always',
  pageSize: 10,
  pictureColumns: { first: 'FPicPath1', second: 'FPicPath2' },
  totals: {
    file: totals,
    facts: ({ FSaleMoney, FNum, FCostMoney }) => ({
      ...marketValue(FSaleMoney ?? 0),
      '库存总数:': FNum ?? 0,
      ...visibleCosts({ '成本金额:': FCostMoney ?? 0 }),
    }),
  },
})

export const marketValue = (money: unknown): Facts => (globalData.userInfo.szRole ? { '总市值:': money } : {})
export const visibleCosts = (facts: Facts): Facts => (globalData.userInfo.FIsView ? facts : {})

/**
 * Shows `facts` as they are given, so a caller must pass costs through `visibleCosts` first.
 * `files` keeps two places, first and second picture, even when one is empty.
 */
export const goodsText = (label: string, row: Row, facts: Facts): RowText => ({
  title: label + named(row.FMaterialName, row.FMaterialCode),
  facts: twoByTwo(facts),
  pictures: {
    name: String(row.FMaterialName ?? ''),
    code: String(row.FMaterialCode ?? ''),
    files: [row.FPicPath1, row.FPicPath2],
  },
})

/** The texts that "复制" offers. */
export const copies =
  (code: string, name: string) =>
  ({ FMaterialCode, FMaterialName }: Row) => ({
    [`复制${code}`]: String(FMaterialCode ?? ''),
    [`复制${name}`]: String(FMaterialName ?? ''),
    [`复制${name}(${code})`]: `${FMaterialName}(${FMaterialCode})`,
  })
