import { moment } from '@/report/cells'
import type { CardLine, CardReport } from '@/report/types'
import { billState } from '../list'

// What the cards of several money bills have alike. Each list spells the salesman's column its own way.

export const madeAt: CardLine = { '制单日期:': moment('FFormDate') }
export const auditedAt: CardLine = { '审核日期:': moment('FApproveTime') }
export const bookkeepers: CardLine = { '出纳:': 'FMan01', '会计:': 'FMan02' }

/** Under a title that names the party. */
export const numberAndAmount: CardLine[] = [
  { '单号:': 'FBillCode', '单据状态:': billState },
  { '账户:': 'FAccountName', '金额:': 'FTotalMoney' },
]

/** Who made and who audited the bill, each above the time. */
export const historyInTurn: CardLine[] = [{ '制单人:': 'FUpbuilder' }, madeAt, { '审核人:': 'FApprover' }, auditedAt]

/** The same with both names on one line. */
export const history: CardLine[] = [{ '制单人:': 'FUpbuilder', '审核人:': 'FApprover' }, madeAt, auditedAt]

type Card = CardReport['card']

export const customerCard = (...lines: CardLine[]): Card => ({
  title: { '客户: ': 'FClientName' },
  lines: [...numberAndAmount, ...lines],
})

/** For bills without a party. */
export const numberCard = (...lines: CardLine[]): Card => ({
  title: { '单号: ': 'FBillCode' },
  lines: [{ '总金额:': 'FTotalMoney', '单据状态:': billState }, ...lines],
})

export const receivableCard = (salesman: string) =>
  customerCard({ '业务员:': salesman, '经手人:': 'FHandlerName' }, ...historyInTurn, { '备注:': 'FRemark' })

export const payableCard = (supplier: string, salesman: string): Card => ({
  title: { '供应商: ': supplier },
  lines: [
    ...numberAndAmount,
    bookkeepers,
    { '经手人:': 'FMan03', '审核人:': 'FApprover' },
    { '制单人:': 'FUpbuilder', '业务员:': salesman },
    madeAt,
    auditedAt,
    { '备注:': 'FRemark' },
  ],
})

export const payableLineCard: Card = {
  title: { '供应商: ': 'FSupplierName' },
  lines: [...numberAndAmount, bookkeepers, { '项目:': 'FItemName', '摘要:': 'FRemark' }, ...history],
}
