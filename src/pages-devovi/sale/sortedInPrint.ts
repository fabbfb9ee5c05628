import type { BillDeclaration } from '@/bill/types'
import type { PrintRow, PrintSettings, PrintSource, PrintStyle } from '@/printing/types'

/** Lines whose styles are printed in the order that the print settings name. */
export const sortedInPrint =
  (linesOf: BillDeclaration['lines']): BillDeclaration['lines'] =>
  (bill) => {
    const lines = linesOf(bill)
    const { rows, styles } = lines.printed
    const printed: Pick<PrintSource, 'rows' | 'styles'> = {
      rows: (settings) => sorted(rows(settings), (row) => row, settings),
      styles: styles && ((settings) => sorted(styles(settings), firstRow, settings)),
    }
    return Object.assign(lines, { printed })
  }

const firstRow = ({ rows }: PrintStyle) => rows[0]?.row ?? {}

/** By the code or name of the style, as the print settings want it: modelCodeASC, modelNameDESC ... */
function sorted<One>(all: One[], rowOf: (one: One) => PrintRow, { modelSortMode = '' }: PrintSettings): One[] {
  const [, column, order] = /^(modelCode|modelName)(ASC|DESC)$/.exec(modelSortMode) ?? []
  if (!column) return all
  const text = (one: One) => String(rowOf(one)[column] ?? '')
  const turn = order === 'ASC' ? 1 : -1
  return [...all].sort((a, b) => (text(a) === text(b) ? 0 : text(a) < text(b) ? -turn : turn))
}
