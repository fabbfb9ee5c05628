/*
 * Pairs captions with printable texts for one block. The order is that of the captions, not of the
 * ticks.
 */
import { shownText } from '@/utils/numbers'
import type { Captions } from './builders'
import type { PrintSource } from './types'

type Values = PrintSource['values']

export type PrintField = [caption: string, value: string]

/** The fields of a block that the user has ticked, with the bill's values. */
export const tickedFields = (captions: Captions, values: Values, ticked: readonly string[]): PrintField[] =>
  Object.entries(captions)
    .filter(([key]) => ticked.includes(key))
    .map(([key, caption]) => [caption, shownText(valueOf(key, values))])

/**
 * AllMoney has no value of its own and shows sumMoney. A missing debt becomes 0, whereas a missing
 * payment or other amount stays blank.
 */
function valueOf(key: string, values: Values): Values[string] {
  const value = values[key]
  switch (key) {
    case 'AllMoney':
      return values.sumMoney
    case 'OtherMoney':
    case 'PayMoney':
      return value === undefined ? '' : Number(value)
    case 'NowArrears':
    case 'LastArrears':
    case 'FinalArrears':
      return value ?? 0
    case 'sumNumber':
      return `${shownText(value)}(${shownText(values.sumPieces)})匹`
    default:
      return value
  }
}
