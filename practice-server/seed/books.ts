/*
 * Builds bills as database rows: a head numbered in its rule's sequence, an approval row, and the
 * lines beneath. Both grid and rows total their lines first, call head to store the totals and get
 * the bill's key, then write lines that carry that key. Quantities for a grid are prepared by
 * lines or linesOf, while rows draws its own. The counts per rule live in memory, so close has to
 * run after the last bill to hand them to the writer.
 */
import { numberText } from '../billNumber'
import type { Base, Style } from './base'
import { codeRules } from './data'
import { kinds } from './kinds'
import type { Values, Writer } from './writer'

/** A kind of bill: its tables, its number in them, and the rule that numbers its bills. */
export interface Kind {
  table: string
  kind: number
  rule: string
  lines: string
  styles?: string
}

export interface Line {
  style: Style
  price: number
  quantities: { color: string; size: string; count: number }[]
  /** Further columns of its style line. */
  noted?: Values
}

/** 0 new, 1 audited, 2 its audit taken back. */
type State = 0 | 1 | 2

/**
 * Maps a rule's id to its number prefix, so "khfhd XSD 1" gives khfhd → XSD; Map ignores the
 * fields after the second. Without the trim, the newlines around the text would add blank entries.
 */
const prefixes = new Map(
  codeRules
    .trim()
    .split(/[|\n]/)
    .map((rule) => rule.split(' ') as [string, string]),
)
const two = (part: number) => String(part).padStart(2, '0')
const cents = (money: number) => Number(money.toFixed(2))
const countOf = (line: Line) => line.quantities.reduce((sum, { count }) => sum + count, 0)

/**
 * Rounds once, after the sum over all lines.
 */
export const moneyOf = (lines: Line[]) => cents(lines.reduce((sum, line) => sum + countOf(line) * line.price, 0))

/** Writes the company's bills, each with the rows that a client would have sent for it. */
export class Books {
  /**
   * Keyed by rule, not by table or kind, so kinds that share a rule share one sequence.
   */
  private readonly counts = new Map<string, number>()

  constructor(
    readonly writer: Writer,
    readonly base: Base,
    private readonly today: Date,
  ) {}

  place(name: string): string | undefined {
    return this.base.organ.get(name)
  }

  /**
   * The list must not be empty: there would be no element to return, and the cast hides that from
   * the type checker.
   */
  pick<T>(list: T[]): T {
    return list[this.writer.below(list.length)] as T
  }

  /**
   * Works in local time and lets Date carry a day below 1 into the month before: 3 March less 5
   * days is day -2, which is 26 February in a common year.
   */
  date(daysAgo: number): string {
    const { today } = this
    const day = new Date(today.getFullYear(), today.getMonth(), today.getDate() - daysAgo)
    return `${day.getFullYear()}-${two(day.getMonth() + 1)}-${two(day.getDate())}`
  }

  /**
   * The given values are spread last, so a caller can replace a default such as FRemark. An
   * undefined state passed on by grid or rows becomes 1, audited.
   */
  head({ table, kind, rule }: Kind, daysAgo: number, values: Values, state: State = 1): string {
    const {
      writer,
      base: { user },
    } = this
    // Numbers start at 1 within a rule. The raised count is stored before any line is written, and
    // described relies on that.
    const count = (this.counts.get(rule) ?? 0) + 1
    this.counts.set(rule, count)
    const date = this.date(daysAgo)
    const time = `${date} ${two(8 + writer.below(9))}:${two(writer.below(60))}:${two(writer.below(60))}`
    const FFormKey = writer.key()
    writer.insert(table, {
      FFormKey,
      FCode: numberText(prefixes.get(rule) ?? rule, new Date(`${date}T00:00:00`), count),
      FKind: kind,
      FFormDate: time,
      FRemark: '',
      FUpbuilderKey: user.key,
      FUpbuilder: user.name,
      FUpbuildTime: time,
      ...values,
    })
    // States 0 and 2 leave the approver columns out. The hour drawn above runs from 8 to 16, so an
    // approval at 18:00 falls after the bill was made.
    const approval = state === 1 && { FApproverKey: user.key, FApprover: user.name, FApproveTime: `${date} 18:00:00` }
    writer.add('com_BillInfo', { FFormKey, FApproveState: state, ...(approval || {}) })
    return FFormKey
  }

  /** A bill of styles in their colours and sizes: style lines, cells, and the cells' sizes once more. */
  grid(kind: Kind, daysAgo: number, lines: Line[], values: Values, state?: State, order?: string): string {
    const { writer } = this
    // Bills in mak_Stock get no money columns, neither in the head nor in the lines.
    const priced = kind.table !== 'mak_Stock'
    const FTotalNum = lines.reduce((sum, line) => sum + countOf(line), 0)
    const total = priced ? { FTotalMoney: moneyOf(lines) } : {}
    const FFormKey = this.head(kind, daysAgo, { FTotalNum, ...total, ...values }, state)
    for (const each of lines) {
      const { style, price } = each
      // Serves both the style line, with its whole count, and the cells, with their own. Cells of
      // 5 and 7 at a price of 39 give a style line of 12 and 468 over cells of 195 and 273.
      const row = (FNum: number) => ({
        FFormKey,
        FMaterialKey: style.key,
        FMUnit: style.unit,
        FNum,
        FRemark: '',
        FSoFormKey: order,
        ...(priced && {
          FOriginalPrice: price,
          FDiscount: 10,
          FPrice: price,
          FUnitPrice: 0,
          FMoney: cents(FNum * price),
        }),
      })
      // Written before its cells because they need its key. The noted columns go last, so they can
      // replace shared ones, and the cells don't receive them.
      const FMasterKey = writer.add(kind.styles ?? '', { ...row(countOf(each)), ...each.noted })
      for (const { color: FColorKey, size: FSizeKey, count: FNum } of each.quantities) {
        writer.add(kind.lines, { ...row(FNum), FMasterKey, FColorKey, FSizeKey })
        writer.add('com_SMInputList', { FFormKey, FMasterKey, FMaterialKey: style.key, FColorKey, FSizeKey, FNum })
      }
    }
    return FFormKey
  }

  /** A bill without a grid: one row for each good. */
  rows(
    kind: Kind,
    daysAgo: number,
    goods: Style[],
    at: 'price' | 'cost',
    values: Values,
    extra: Values = {},
    state?: State,
  ): string {
    const priced = kind.table !== 'mak_Stock'
    // Less goes back for repair than was ever delivered.
    const count = () => (kind === kinds.finishingRepair2 ? 2 + this.writer.below(8) : 20 + this.writer.below(60))
    // Counts are drawn once, ahead of the head, so that its totals agree with the lines written
    // after it.
    const rows = goods.map((style) => ({ style, FNum: count(), FPrice: style[at] }))
    const FTotalNum = rows.reduce((sum, row) => sum + row.FNum, 0)
    const FTotalMoney = cents(rows.reduce((sum, row) => sum + row.FNum * row.FPrice, 0))
    const FFormKey = this.head(kind, daysAgo, { FTotalNum, ...(priced && { FTotalMoney }), ...values }, state)
    for (const { style, FNum, FPrice } of rows) {
      this.writer.add(kind.lines, {
        FFormKey,
        FMaterialKey: style.key,
        FMUnit: style.unit,
        FNum,
        FRemark: '',
        ...(priced && { FPrice, FMoney: cents(FNum * FPrice), ...this.described(kind, style) }),
        ...(priced && kind.styles && { FOriginalPrice: FPrice, FDiscount: 10, FUnitPrice: 0 }),
        ...extra,
      })
    }
    return FFormKey
  }

  /** A row names its colour and size in words; goods come in their first colour, and each bill in another size. */
  private described({ table, rule }: Kind, style: Style): Values {
    const colour = this.writer.value('SELECT FName FROM bas_Items WHERE FKey = ?', style.colors[0] ?? '')
    if (!colour) return { FCalcuItem02: '黑色' }
    // The head has already counted this bill, so a rule's first bill takes index 1, M, and its
    // fifth takes index 0, S. All rows of one bill get the same size.
    const size = ['S', 'M', 'L', 'XL', 'XXL'][(this.counts.get(rule) ?? 0) % 5]
    const sold = table === 'sal_order' || [kinds.shipment2.rule, kinds.customerReturn2.rule].includes(rule)
    return { FCalcuItem02: colour, [sold ? 'FCalcuItem01' : 'FSpec']: size }
  }

  /** Some styles in all their colours and sizes. */
  lines(at: 'price' | 'cost', least: number, most: number, styles = 1 + this.writer.below(3)): Line[] {
    const chosen = new Set<Style>()
    // The set ignores repeats, so drawing goes on until enough different styles are found. Asking
    // for more styles than the base holds would never end.
    while (chosen.size < styles) chosen.add(this.pick(this.base.styles))
    return this.linesOf([...chosen], at, least, most)
  }

  /**
   * Counts run from least to most, both included. Cells that draw 0 are dropped, but the style
   * keeps its line even if no cell is left.
   */
  linesOf(styles: Style[], at: 'price' | 'cost', least: number, most: number): Line[] {
    return styles.map((style) => ({
      style,
      price: style[at],
      quantities: style.colors
        .flatMap((color) =>
          this.base.sizes.map((size) => ({ color, size, count: least + this.writer.below(most - least + 1) })),
        )
        .filter(({ count }) => count),
    }))
  }

  /** Sets the counters, so that new bills are numbered on from here. */
  close(): void {
    // The writer gets the next free number: after three bills of a rule it is 4. Rules without a
    // bill are left alone.
    for (const [rule, count] of this.counts) this.writer.continueRule(rule, count + 1)
  }
}
