import { auditedAt, madeAt, numberAndAmount } from '@/bill/money/cards'
import { partner, type MoneyCards } from '@/bill/money/lists'
import type { CardLine } from '@/report/types'

/** What the list and the line report of expenses share; each has its own name for the partner. */
export const expenses = (label: string, lines: CardLine[]): Omit<MoneyCards, 'source'> => ({
  party: partner('FKhGysName', { label, exact: true }),
  confirmSearches: true,
  sortsBy: { 供应商: 'FKhGysName' },
  card: { title: { '往来单位: ': 'FKhGysName' }, lines: [...numberAndAmount, ...lines] },
})

export const history: CardLine[] = [{ '制单人:': 'FUpbuilder' }, { '审核人:': 'FApprover' }, madeAt, auditedAt]
