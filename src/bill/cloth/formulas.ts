import { systemParam } from '@/store/common'
import { exactly, roundedTo } from '@/utils/numbers'

/** What is entered in a line of cloth by the piece. Lengths are in the usage unit. */
export interface Entered {
  lengths: readonly number[]
  sample: number
  /** Shrinkage of a purchase, short allowance of a sale. */
  deduction: number
  usePrice: number
  /** Stock units in one usage unit. */
  ratio: number
}

export interface Figures {
  pieces: number
  /** All lengths and the sample. */
  measured: number
  /** The same less the deduction: what is reconciled with a supplier, or charged to a customer. */
  net: number
  netMoney: number
  /** In the stock unit. */
  quantity: number
  money: number
}

type Factors = Pick<Entered, 'usePrice' | 'ratio'> & Pick<Figures, 'measured' | 'net' | 'quantity'> & { price: number }

/** In what buying differs from selling. */
export interface Side {
  /** Codes of the system parameters that decide it. */
  params: { formula: number; deductsPerPiece: number; moneyDecimals: number; priceDecimals: number }
  /** The factors of a line's money, by the value of `params.formula`. */
  formulas: readonly (readonly (keyof Factors)[])[]
  /** The deduction lowers what the stock moves by. */
  movesNet: boolean
}

export const buying: Side = {
  params: { formula: 13502, deductsPerPiece: 13610, moneyDecimals: 10004, priceDecimals: 10007 },
  formulas: [
    ['measured', 'usePrice'],
    ['quantity', 'price'],
    ['measured', 'ratio', 'price'],
    ['net', 'ratio', 'price'],
    ['net', 'usePrice'],
  ],
  movesNet: false,
}

export const selling: Side = {
  params: { formula: 13501, deductsPerPiece: 13605, moneyDecimals: 10003, priceDecimals: 10006 },
  formulas: [
    ['net', 'usePrice'],
    ['quantity', 'price'],
    ['measured', 'usePrice'],
  ],
  movesNet: true,
}

export const decimalsBy = (code: number) => systemParam(code, 2)

export const quantityDecimals = () => decimalsBy(10006)

/** Undefined while the company's parameter names none. */
export const formulaOf = ({ formulas, params }: Side) => formulas[systemParam(params.formula, 1)]

export function figuresOf(side: Side, entered: Entered, { sum, product, quotient } = exactly): Figures {
  const { lengths, sample, deduction, usePrice, ratio } = entered
  const { params, movesNet } = side
  const pieces = lengths.filter(Boolean).length
  const length = sum([...lengths, sample])
  const measured = roundedTo(length, 2)
  const deducted = product([-deduction, systemParam(params.deductsPerPiece, 0) ? pieces : 1])
  const rest = sum([movesNet ? measured : length, deducted])
  const net = roundedTo(rest, movesNet ? quantityDecimals() : 2)
  const quantity = roundedTo(product([movesNet ? rest : measured, ratio]), quantityDecimals())
  // Not the line's own price in the stock unit, which is saved as it stands.
  const price = ratio ? roundedTo(quotient(usePrice, ratio), decimalsBy(params.priceDecimals)) : 0

  const factors: Factors = { measured, net, quantity, usePrice, price, ratio }
  const moneyBy = (formula: readonly (keyof Factors)[] | undefined) =>
    formula ? roundedTo(product(formula.map((name) => factors[name])), decimalsBy(params.moneyDecimals)) : 0
  return { pieces, measured, net, netMoney: moneyBy(['net', 'usePrice']), quantity, money: moneyBy(formulaOf(side)) }
}

/** While one of a line's two prices or its ratio is typed, the other price follows by these. */
export const stockPriceOf = (usePrice: number, ratio: number) =>
  ratio ? roundedTo(exactly.quotient(usePrice, ratio), decimalsBy(10007)) : 0
export const usePriceOf = (stockPrice: number, ratio: number) =>
  roundedTo(exactly.product([stockPrice, ratio]), decimalsBy(10007))
