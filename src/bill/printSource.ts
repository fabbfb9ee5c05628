import type { PrintSource } from '@/printing/types'
import { totals, totalsFault } from './bill'
import type { Bill } from './types'

/** The bill as the printing module wants it; each kind adds its own values. */
export function printSource(bill: Bill): PrintSource {
  const { kind, data, lines, declared } = bill
  const { quantity, money } = totals(bill)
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
    rows: ({ colorMode = 'all' }) => lines.printRows(colorMode),
    styles: lines.printStyles && (({ colorMode = 'all' }) => lines.printStyles!(colorMode)),
    totalsAgree: () => totalsFault(bill) === undefined,
  }
}
