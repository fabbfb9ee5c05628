import { billKinds, type BillKind } from '@/bill/kinds'
import { edition } from '@/store/login'

export const receiptKinds = [billKinds.goodsReceipt, billKinds.goodsReturn] as const

/** One edition buys its goods from suppliers, the others have them made by factories. */
export const buysGoods = () => edition() === 2222

const words: Record<number, { receipt: string; back: string }> = {
  2262: { receipt: '收货', back: '退货' },
  2222: { receipt: '入库', back: '退库' },
}

/** A title around the edition's word for the kind; nothing in an edition without these bills. */
export function titleOf(kind: BillKind, around: (word: string) => string): string {
  const word = words[edition()]?.[kind === billKinds.goodsReturn ? 'back' : 'receipt']
  return word ? around(word) : ''
}

export const billTitle = (kind: BillKind) => titleOf(kind, (word) => `${word}单`)
