import { queryPage } from '@/api/comm'
import { typedDecimals } from '@/store/common'
import { choices } from '@/utils/choices'
import type { TextsAndParties } from '../header/types'
import { namedOf } from '../header/values'
import { perBill } from '../perBill'
import { billKey, isSet, lineKey, linesIn, nameIn, numberIn, partyIn, textIn } from '../plain/cells'
import type { Cell, ChosenCell, Line, LineCheck, NumberCell, PlainLines, TextCell } from '../plain/types'

export const amount: NumberCell = {
  as: 'number',
  id: 'amount',
  label: '金额',
  required: true,
  from: 'FMoney',
  decimals: typedDecimals,
}

export const note: TextCell = { as: 'text', id: 'note', label: '备注', from: 'FRemark', trimmed: true }

/** Something must be entered in a cell: in every line, or only in those that have one of the other cells. */
export const needs =
  (cell: Cell, what: string, beside?: readonly Cell[]): LineCheck =>
  (line, place) =>
    !isSet(line, cell) && (!beside || hasAny(beside)(line)) ? `请给第${place}项${what}` : undefined

export const hasAny = (cells: readonly Cell[]) => (line: TextsAndParties) => cells.some((cell) => isSet(line, cell))

export const hasNone = (cells: readonly Cell[]) => (line: TextsAndParties) => !hasAny(cells)(line)

export const atLeastOne = (counts: (line: Line) => boolean, text: string) => (lines: readonly Line[]) =>
  lines.some(counts) ? undefined : text

/** Lines with one amount and a note. */
export const amountLines = {
  title: '从表',
  across: 2,
  read: linesIn('Finance_DetailEdit.Sql'),
  table: 'fin_FinanceList',
  totals: { money: (line) => numberIn(line, amount) },
  printed: (line) => ({ FItemName: '', FItemType: '', FMoney: textIn(line, amount), FRemark: textIn(line, note) }),
} satisfies Partial<PlainLines>

const itemsOf = perBill(() =>
  choices(async () => {
    const { rows } = await queryPage(
      'GetItems.Sql',
      'IPHONE_Comm',
      { index: 0, size: 1000 },
      { $rep_condi$: ' and 1=1' },
    )
    return rows.map(namedOf)
  }),
)

/** What the money is for; a line keeps the name alone. */
export const item: ChosenCell = {
  as: 'chosen',
  id: 'item',
  label: '项目',
  required: true,
  list: itemsOf,
  from: { name: 'FItemName' },
}

/** Lines that name an item, by the labels of their note and of their nature, if they have one. */
export function itemLines(labels: { nature?: string; note: string }) {
  const nature: TextCell | undefined = labels.nature
    ? { as: 'text', id: 'nature', label: labels.nature, from: 'FItemType' }
    : undefined
  const ownNote = { ...note, label: labels.note }
  return {
    ...amountLines,
    cells: nature ? [item, nature, amount, ownNote] : [item, amount, { ...ownNote, span: 2 }],
    columns: {
      FKey: lineKey,
      FFormKey: billKey,
      FItemName: nameIn(item),
      FRemark: note,
      FMoney: amount,
      ...(nature && { FItemType: nature }),
    },
    isBlank: hasNone([item, amount]),
    printed: (line) => ({
      ...amountLines.printed(line),
      FItemName: partyIn(line, item).name,
      FItemType: nature ? textIn(line, nature) : '',
    }),
  } satisfies Partial<PlainLines>
}

/** Money that comes in: every line needs an amount other than 0. */
export const receivedChecks: LineCheck[] = [
  needs(amount, '输入金额'),
  (line, place) => (numberIn(line, amount) ? undefined : `第${place}项金额不能为0`),
]

/** Money that goes out: a line may be blank, but not half filled. */
export const paidChecks = (text: string) =>
  ({
    check: atLeastOne(hasAny([item, amount]), text),
    lineChecks: [needs(item, '选择项目', [amount]), needs(amount, '输入金额', [item])],
  }) satisfies Partial<PlainLines>
