import type { Bill, Extra } from '../types'

/** A partner, a warehouse, an account, a person; also a style, a colour or a size. */
export interface Named {
  key: string
  code: string
  name: string
}

/** What the header or a line holds, by the id of its field or cell. */
export interface TextsAndParties {
  /** Texts as they were typed or stored. A text is undefined if the stored bill's reply didn't bring it. */
  texts: Record<string, string | null | undefined>
  parties: Record<string, Partial<Named>>
}

/** A declaration refers to a field by the field itself, not by its id, so that the compiler hears a slip. */
export type HeaderField = PartyField | TextField | DateField | ShownField | Total

interface FieldBase {
  id: string
  label: string | ((bill: Bill) => string)
  /** On the second pane of the header. */
  more?: true
  /** The user must fill it in, always or under this condition. */
  required?: true | ((bill: Bill) => boolean)
  /** The colour of the label, where it isn't that of all others. */
  labelTone?: (bill: Bill) => string | undefined
  /** Takes a row of its own. */
  wide?: true
  /** Its key among the print values. */
  printedAs?: string
  extra?: Extra
}

export interface PartyField extends FieldBase {
  as: 'party'
  /** Its columns in the reply of a stored bill. */
  from: Partial<Named>
  choose: (bill: Bill) => Promise<Named | undefined>
  /** Shows that it can be tapped: for a screen to search on, or for a list. */
  icon: 'search' | 'arrow-down'
  hint?: string
  /**
   * The type of its default value, and the stem of the columns that hold it: FOrgan1 for FOrgan1Key and FOrgan1Name.
   */
  standard?: { type: string; stem: string; withCode?: true }
  /** It can still be changed after 取消, when the bill is locked. */
  free?: true
  /** Keeps its value on 新建. */
  kept?: true
}

export interface TextField extends FieldBase {
  as: 'text' | 'amount'
  from?: string
  /** It is sent as a number: 12.5 for 12.50. */
  asNumber?: true
  /** Blanks around the text are removed when the user leaves it. */
  trimmed?: true
  /** The phone's keyboard, where it isn't that of texts or of decimals. */
  keys?: 'tel' | 'decimal' | 'text'
  /** Keeps its value on 新建. */
  kept?: boolean
  /** What is wrong with the text while it is typed. */
  typing?: (text: string) => string | undefined
  /** Opens a list that fills it. */
  pick?: (bill: Bill) => Promise<void>
}

export interface DateField extends FieldBase {
  as: 'date'
  from: string
  /** It isn't the bill's own date, so the company's range doesn't hold for it. */
  free?: true
}

export interface ShownField extends FieldBase {
  as: 'shown'
  show: (bill: Bill) => string | number
  tone?: (bill: Bill) => string | undefined
}

/** A figure that the lines add up to; its id is the name under which they give it. */
export interface Total extends FieldBase {
  as: 'total'
  /** Amounts of the header that count in it. */
  plus?: readonly TextField[]
  /** Decimals to which it is rounded. */
  decimals?: () => number
  /**
   * The column of the stored total, and what the user is told if the lines add up to another. Without it, the total is
   * always worked out.
   */
  stored?: { column: string; mismatch: string }
}

/**
 * What a column of the header record holds: a field (of a party its key), a fixed text, or anything else. Undefined
 * isn't sent, so what a reply didn't bring stays as it is.
 */
export type HeaderSource = Exclude<HeaderField, ShownField> | string | ((bill: Bill) => string | null | undefined)
