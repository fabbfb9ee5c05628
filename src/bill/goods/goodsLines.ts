/*
 * Keeps the lines of one bill in a list shared with the editor, and gives the bill one object
 * through which it loads, copies, checks, totals, saves and prints them. Reading fills the list
 * first; stock and missing prices follow in separate requests that are given up once other lines
 * have taken over. Deleted lines can stay in the list until a save has removed them from the
 * server, so counts and totals leave them out. `ready` has to run before `changes` collects the
 * records, because it ends typing and may replace lines.
 */
import { computed, h, markRaw, shallowRef } from 'vue'
import { ask } from '@/components/dialogs'
import type { PrintSettings } from '@/printing/types'
import { write } from '@/saving/changeSets'
import { withoutDeleted } from '@/saving/records'
import { exactSum, inFloats, toFixed, toNumber } from '@/utils/numbers'
import type { PartyField } from '../header/types'
import { inTurns } from '../inTurns'
import type { Changes, StoredRows } from '../lines'
import { changeSets, takeBack } from './changes'
import { useEditor } from './editor'
import GoodsView from './GoodsView.vue'
import { figuresInFloats, lacksFigures, lacksPrice, quantityOf, type Line } from './line'
import type { LineSpec } from './lineSpec'
import { hasOriginalFigures } from './original'
import { printRows, printStyles, type PrintWay } from './print'
import { comparedOf, readAgain, readLines } from './reading'
import { recover } from './recovery'
import type { GoodsLines, LineHost } from './types'

/** The tables and columns in which lines are saved. */
export interface LineTables {
  /** The table of each set, in the order sent. */
  tables: { cells: string; styles: string; sizes: string } | { rows: string }
  /**
   * Columns that are sent with each cell or row, also with deleted ones. They hold the key of a party of the header.
   */
  onEveryLine?: Readonly<Record<string, PartyField>>
}

/**
 * A timeout set inside a frame callback normally runs after that frame has been painted.
 */
const drawn = () => new Promise((done) => requestAnimationFrame(() => setTimeout(done)))

/** The lines of one open bill. */
export function goodsLines(spec: LineSpec, host: LineHost, saved: LineTables): GoodsLines {
  // A shallow ref notices only a new array. Pushing into the old one would leave the totals and
  // the view stale.
  const lines = shallowRef<Line[]>([])
  const editor = useEditor(spec, host, lines)
  const totals = computed(() => {
    const shown = withoutDeleted(lines.value)
    // The quantity is that of the cells, even if the stored style line says something else.
    const quantities = shown.map((line) => editor.counted(line).quantity)
    // Unlike the quantity, the money is the stored amount, where there is one, while `host.saved`
    // holds.
    return { quantity: exactSum(quantities), money: exactSum(shown.map(editor.money)) }
  })
  // Raised whenever other lines take over. Asynchronous work remembers the value it started with
  // and drops its result if the number has moved on.
  let newest = 0

  async function load(formKey: string, header: Promise<unknown>): Promise<StoredRows> {
    clear()
    // Taken after `clear`, which raises the counter; taken earlier, it would make every answer
    // look outdated.
    const own = newest
    const stored = readLines(spec, host, formKey, 'load', (arrived) => own === newest && show(arrived))
    // Prices and stock depend on the header's warehouse and partner, and can wait until the lines are shown.
    void Promise.allSettled([stored, header]).then(() => own === newest && askFigures())
    return stored
  }

  // Reads the lines without showing them. The returned function puts them into the bill, and
  // raises the counter so that a load still under way can't overwrite them.
  async function copy(formKey: string): Promise<() => void> {
    let copied: Line[] = []
    await readLines(spec, host, formKey, 'copy', (arrived) => (copied = arrived))
    return () => {
      newest++
      show(copied)
      askFigures()
    }
  }

  function clear(): void {
    newest++
    show([])
  }

  function show(found: Line[]): void {
    editor.cursor.leave()
    // Lines that are already in the list keep the fold the user gave them.
    for (const line of found) if (!lines.value.includes(line)) line.folded = editor.startsFolded()
    lines.value = found
  }

  /** Asks for the stock, and for prices that the stored lines came without. */
  function askFigures(): void {
    const own = newest
    // The replies would hold up the drawing of a long bill.
    void drawn().then(() => void (own === newest && inTurns(lines.value, editor.askStock)))
    void editor.askPrices(
      lines.value.filter((line) => lacksPrice(spec, line)),
      ['price'],
    )
  }

  function changes(formKey: string): Changes {
    const parties = Object.entries(saved.onEveryLine ?? {})
    const everywhere = Object.fromEntries(parties.map(([column, field]) => [column, write(host.header(field))]))
    return changeSets(spec, lines.value, formKey, host.header, everywhere)
  }

  const way = ({ colorMode = 'all' }: PrintSettings): PrintWay => ({
    mode: colorMode,
    colours: editor.colours.items.value,
    moneyOf: editor.money,
  })

  // The getters work out their values at each access; plain properties would stay as they were for
  // the empty list.
  return {
    tables: saved.tables,
    compared: comparedOf(spec),
    load,
    read: (formKey, asker) => readAgain(spec, host, formKey, lines.value, asker),
    copy,
    clear,
    removeAll: () => editor.drop(lines.value),
    get count() {
      return withoutDeleted(lines.value).length
    },
    get hasGoods() {
      return withoutDeleted(lines.value).length > 0
    },
    get totals() {
      return totals.value
    },
    get lacksFigures() {
      return lines.value.some((line) => lacksFigures(spec, line))
    },
    totalsInFloats() {
      const shown = withoutDeleted(lines.value).map((line) => figuresInFloats(spec, line))
      const sumOf = (id: 'quantity' | 'money') => Number(inFloats.sum(shown.map((figures) => figures[id])))
      return { quantity: sumOf('quantity'), money: sumOf('money') }
    },
    // How much of the given quantity the lines don't account for, regardless of sign: -120 against
    // lines of 100 gives 20, and 90 against 100 gives 0.
    hidden: (quantity) =>
      spec.shape === 'grid' ? Math.max(toFixed(Math.abs(quantity) - Math.abs(totals.value.quantity), 4), 0) : 0,
    get lacking() {
      const lacksSizes = lines.value.some(
        ({ records }) => records.some(({ cell }) => cell.saved) && !records.some(({ size }) => size.saved),
      )
      return lacksSizes ? '未获取到明细2数据' : undefined
    },
    get styles() {
      return withoutDeleted(lines.value).map(editor.summary)
    },
    leave: editor.cursor.leave,
    // Leaving the cursor comes first, so that the finished text is in the line before
    // `renewUntied` may replace it.
    ready() {
      editor.cursor.leave()
      editor.renewUntied()
      return editor.pricesAreThere()
    },
    agreed: () => takesOnePrice(withoutDeleted(lines.value)),
    // A line without quantity is reported before one without price, even if it stands further
    // down. A bill without lines passes.
    check() {
      const shown = withoutDeleted(lines.value)
      const empty = shown.find((line) => !hasQuantity(spec, line))
      const faulty = empty ?? shown.find((line) => lacksPrice(spec, line))
      if (!faulty) return undefined
      editor.bringUp(faulty)
      return empty ? '必须要输入数量后才能保存' : `款号“${faulty.style.code}”还没有单价`
    },
    changes,
    sent: (sets) => (lines.value = takeBack(lines.value, sets)),
    recover: (formKey) => recover(host, lines.value, formKey),
    reprice: () => editor.askPrices(withoutDeleted(lines.value)),
    changeOrders: editor.changeOrders,
    stockChanged: editor.askAllStock,
    printed: {
      rows: (settings) => printRows(spec, lines.value, way(settings)),
      styles: spec.shape === 'grid' ? (settings) => printStyles(spec, lines.value, way(settings)) : undefined,
    },
    view: markRaw(() => h(GoodsView, { editor })),
  }
}

/** If the cells of a style have different prices, a save gives them all the same one. The user is asked first. */
async function takesOnePrice(lines: readonly Line[]): Promise<boolean> {
  const levelled = lines.filter((line) => line.manyPrices && !hasOriginalFigures(line))
  const texts = levelled.map(
    ({ style, values }) => `款号“${style.code}”原来不是按同一单价计算的，保存后全部按单价 ${values.price} 计算`,
  )
  const agreed = !texts.length || (await ask({ text: texts.join('\n'), confirm: '继续保存' }))
  // Clearing the mark keeps the next save from asking again. After a refusal it stays, and so does
  // the question.
  if (agreed) for (const line of levelled) line.manyPrices = false
  return agreed
}

/**
 * Normally the total counts, so cells of 5 and -5 are as good as empty. Under `filled` they pass,
 * and so does a line with a saved cell that is now 0, since that change still has to be sent.
 */
function hasQuantity(spec: LineSpec, line: Line): boolean {
  if (spec.quantityRule !== 'filled') return quantityOf(spec, line) !== 0
  return line.cells.some((text, at) => toNumber(text) !== 0 || line.records[at]?.cell.saved)
}
