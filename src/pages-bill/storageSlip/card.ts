import { bookkeepers, history, numberCard } from '@/bill/money/cards'

/** The list and the line report spell the remark's column differently. */
export const depositCard = (remark: string) =>
  numberCard({ '付款账户:': 'FPayAccName' }, { '收款账户:': 'FRecAccName' }, bookkeepers, ...history, {
    '备注:': remark,
  })
