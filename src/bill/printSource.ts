import type { PrintRow, PrintSettings, PrintSource } from '@/printing/types'
import { totals, totalsFault } from './bill'
import type { Bill } from './types'

/** The bill as the printing module wants it; each kind adds its own values. */
export function printSource(bill: Bill): PrintSource {
  const { kind, data, lines, declared } = bill
  const { quantity, money } = totals(bill)
  const ordered = declared.printsSorted ? sorted : <One>(all: One[]) => all
  return {
    kind: kind.printKind,
    values: {
      FFormDate: data.date,
      code: data.code,
      remark: data.texts.remark ?? '',
      sumNum: quantity,
      sumMoney: money,
      ...declared.print(bill),
    },
    rows: (settings) => ordered(lines.printRows(settings.colorMode ?? 'all'), (row) => row, settings),
    styles:
      lines.printStyles &&
      ((settings) =>
        ordered(lines.printStyles!(settings.colorMode ?? 'all'), ({ rows }) => rows[0]?.row ?? {}, settings)),
    totalsAgree: () => !totalsFault(bill),
  }
}

/** By the code or name of the style, as the print settings want it: modelCodeASC, modelNameDESC ... */
function sorted<One>(all: One[], rowOf: (one: One) => PrintRow, { modelSortMode = '' }: PrintSettings): One[] {
  const [, column, order] = /^(modelCode|modelName)(ASC|DESC)$/.exec(modelSortMode) ?? []
  if (!column) return all
  const text = (one: One) => String(rowOf(one)[column] ?? '')
  const turn = order === 'ASC' ? 1 : -1
  return [...all].sort((a, b) => (text(a) === text(b) ? 0 : text(a) < text(b) ? -turn : turn))
}
