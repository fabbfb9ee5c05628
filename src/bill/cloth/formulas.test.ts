/*
 * Works out the figures of one line for buying and for selling and compares them with numbers
 * computed by hand. A case names its system parameters, what it enters differently from `yards`,
 * and just the figures it is about; others are not compared. The parameters go into the store
 * before `figuresOf` runs, since it reads them there.
 */
import { expect, test } from 'vitest'
import { useCommon } from '@/store/common'
import { buying, figuresOf, selling, type Entered, type Figures } from './formulas'

/**
 * By default this measures 10.5, with a stock price of 10 / 0.9144 = 10.94 and a quantity of 9.6,
 * so buying costs 9.6 × 10.94 = 105.02.
 */
const yards: Entered = { lengths: [6, 4.5], sample: 0, deduction: 0.2, usePrice: 10, ratio: 0.9144 }

type Case = [what: string, params: Record<number, number>, entered: Partial<Entered>, figures: Partial<Figures>]

/**
 * Deducting for each piece gives 10.5 - 2 × 0.2 = 10.1. The cases on decimals also set the other
 * side's codes, which must not count: buying takes 9.6 × 10.936 = 104.986, selling 9.4 × 10.9 =
 * 102.46.
 */
const cases: [typeof buying, Case[]][] = [
  [
    buying,
    [
      ['the sample is no piece', {}, { lengths: [10.125, 0, 9.875], sample: 0.3 }, { pieces: 2, measured: 20.3 }],
      ['shrinkage for a line', {}, {}, { net: 10.3, netMoney: 103, quantity: 9.6, money: 105.02 }],
      ['shrinkage for each piece', { 13610: 1 }, {}, { net: 10.1, quantity: 9.6 }],
      ['bought by lengths', { 13502: 0 }, {}, { money: 105 }],
      ['bought by unrounded quantity', { 13502: 2 }, {}, { money: 105.04 }],
      ['bought by converted net', { 13502: 3 }, {}, { money: 103.04 }],
      ['bought by net', { 13502: 4 }, {}, { money: 103 }],
      ['decimals of buying', { 10003: 0, 10004: 3, 10006: 1, 10007: 3 }, {}, { quantity: 9.6, money: 104.986 }],
      ['no ratio', {}, { ratio: 0 }, { quantity: 0, money: 0 }],
      ['lengths that cancel out', {}, { lengths: [0.1, 0.2, -0.3] }, { pieces: 3, measured: 0 }],
    ],
  ],
  [
    selling,
    [
      ['allowance for a line', {}, {}, { measured: 10.5, quantity: 9.42, money: 103.05 }],
      ['allowance for each piece', { 13605: 1 }, {}, { quantity: 9.24 }],
      ['sold by net', { 13501: 0 }, {}, { money: 103 }],
      ['sold by lengths', { 13501: 2 }, {}, { money: 105 }],
      ['decimals of selling', { 10003: 3, 10004: 0, 10006: 1, 10007: 3 }, {}, { quantity: 9.4, money: 102.46 }],
    ],
  ],
]

for (const [side, ofSide] of cases) {
  test.each(ofSide)('%s', (_, params, entered, figures) => {
    const values = Object.entries(params).map(([code, FValue]) => [code, { FName: '', FValue }] as const)
    useCommon().SET_SYSTEMPARAMS(Object.fromEntries(values))
    expect(figuresOf(side, { ...yards, ...entered })).toMatchObject(figures)
  })
}
