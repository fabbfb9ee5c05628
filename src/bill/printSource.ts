/*
 * Collects a bill's printed values from its header fields and totals, spelling each by its kind,
 * and joins them with the rows of its lines. Whether the totals agree is handed over as a
 * function, so it is worked out only when asked.
 */
import type { PrintSource } from '@/printing/types'
import { shownTotal, wrongTotals } from './header/totals'
import type { HeaderField } from './header/types'
import { partyOf, textOf } from './header/values'
import type { Bill } from './types'

/** The bill as the printing module wants it. */
export function printSource(bill: Bill): PrintSource {
  const { kind, data, lines, declared, extras } = bill
  const values: PrintSource['values'] = { code: data.code }
  for (const field of [...declared.header, ...declared.totals]) {
    if (field.printedAs) values[field.printedAs] = printed(bill, field)
  }
  // Extras come after the fields, so theirs is the value that stays where both give the same key.
  for (const extra of extras) Object.assign(values, extra.printed?.(bill))
  const late = extras.find((extra) => extra.late)?.late?.(bill)
  return { kind: kind.printKind, values, late, ...lines.printed, totalsAgree: () => !wrongTotals(bill).length }
}

function printed(bill: Bill, field: HeaderField): string | number {
  if (field.as === 'party') return partyOf(bill, field).name
  if (field.as === 'total') return shownTotal(bill, field)
  if (field.as === 'shown') return field.show(bill)
  const text = textOf(bill, field) ?? ''
  return field.as === 'date' ? withTwoDigits(text) : text
}

/** Writes the clock's 2024-03-05 9:5:07 as 2024-03-05 09:05:07, like the dates of stored bills. */
const withTwoDigits = (moment: string) => moment.replace(/\b\d\b/g, '0$&')
