import { computed, h, markRaw, shallowRef } from 'vue'
import type { Row } from '@/api/comm'
import type { PrintSettings, PrintStyle } from '@/printing/types'
import { write } from '@/saving/changeSets'
import { live } from '@/saving/records'
import { toNumber } from '@/utils/numbers'
import type { PartyField } from '../header/types'
import { DataMissing, type Changes } from '../lines'
import { changeSets, takeBack } from './changes'
import { useEditor } from './editor'
import GoodsView from './GoodsView.vue'
import { inTurns } from './inTurns'
import { quantityOf, readStyle, styleOf, type Line } from './line'
import type { LineSpec } from './lineSpec'
import { printRows, printStyles, sorted, type PrintWay } from './print'
import { recover } from './recovery'
import { storedGrid, storedRow } from './stored'
import type { GoodsLines, LineHost } from './types'

/** How the lines leave the phone. */
export interface Saved {
  /** In the order sent. */
  tables: { cells: string; styles: string; sizes: string } | { rows: string }
  /** Columns that each cell or row carries, deleted ones too: the party whose key they hold. */
  onEveryLine?: Readonly<Record<string, PartyField>>
  /** Prints its styles in the order that the print settings name. */
  printsSorted?: true
}

/** The lines of one open bill. */
export function goodsLines(spec: LineSpec, host: LineHost, saved: Saved): GoodsLines {
  const lines = shallowRef<Line[]>([])
  const editor = useEditor(spec, host, lines)
  const totals = computed(() => {
    const shown = live(lines.value)
    return {
      quantity: shown.reduce((total, line) => total + editor.quantity(line), 0),
      money: shown.reduce((total, line) => total + editor.money(line), 0),
    }
  })
  let newest = 0

  async function load(formKey: string): Promise<void> {
    const own = ++newest
    const { found, failure } = await read(formKey, 'load')
    if (own !== newest) return
    show(found)
    if (failure) throw failure
  }

  async function copy(formKey: string): Promise<() => void> {
    const { found, failure } = await read(formKey, 'copy')
    if (failure) throw failure
    return () => {
      newest++
      show(found)
    }
  }

  async function read(formKey: string, why: 'load' | 'copy') {
    const rows = await host.lines(formKey, why)
    const read = await inTurns(rows, (row) => readLine(spec, host, formKey, row, why === 'copy'))
    return {
      found: read.flatMap((one) => (one.status === 'fulfilled' ? [one.value] : [])),
      failure: read.find((one) => one.status === 'rejected')?.reason as unknown,
    }
  }

  function show(found: Line[]): void {
    editor.cursor.leave()
    for (const line of found) line.folded = editor.startsFolded()
    lines.value = found
    void inTurns(found, editor.askStock)
  }

  function changes(formKey: string): Changes {
    const sets = changeSets(spec, lines.value, formKey, host.header)
    for (const [column, field] of Object.entries(saved.onEveryLine ?? {})) {
      const key = write(host.header?.(field))
      for (const row of sets.cells ?? sets.rows ?? []) row[column] = key
    }
    return sets
  }

  const ordered: typeof sorted = saved.printsSorted ? sorted : (all) => all
  const firstRow = ({ rows }: PrintStyle) => rows[0]?.row ?? {}
  const way = ({ colorMode = 'all' }: PrintSettings): PrintWay => ({
    mode: colorMode,
    colours: editor.colours.items.value,
    moneyOf: editor.money,
  })

  return {
    tables: saved.tables,
    load,
    copy,
    clear: () => {
      newest++
      show([])
    },
    removeAll: () => editor.drop(lines.value),
    get count() {
      return live(lines.value).length
    },
    get totals() {
      return totals.value
    },
    get styles() {
      return live(lines.value).map(editor.summary)
    },
    ready: editor.priced,
    check() {
      const shown = live(lines.value)
      const empty = shown.find((line) => !hasQuantity(spec, line))
      const unpriced = shown.find((line) => line.unpriced)
      const faulty = empty ?? unpriced
      if (!faulty) return undefined
      editor.bringUp(faulty)
      return empty ? '必须要输入数量后才能保存' : `款号“${faulty.style.code}”还没有单价`
    },
    changes,
    sent: (sets) => (lines.value = takeBack(lines.value, sets)),
    recover: (formKey) => recover(host, lines.value, formKey),
    reprice: () => editor.askPrices(live(lines.value)),
    unlinkOrders: editor.unlinkOrders,
    printed: {
      rows: (settings) => ordered(printRows(spec, lines.value, way(settings)), (row) => row, settings),
      styles:
        spec.edition === 'grid'
          ? (settings) => ordered(printStyles(spec, lines.value, way(settings)), firstRow, settings)
          : undefined,
    },
    view: markRaw(() => h(GoodsView, { editor })),
  }
}

function hasQuantity(spec: LineSpec, line: Line): boolean {
  if (spec.quantityRule !== 'filled') return quantityOf(spec, line) !== 0
  return line.cells.some((text, at) => toNumber(text) !== 0 || line.records[at]?.cell.saved)
}

async function readLine(spec: LineSpec, host: LineHost, formKey: string, row: Row, copying: boolean): Promise<Line> {
  const styleRow = await host.style(String(row.FMaterialKey))
  if (spec.edition === 'rows') {
    // A style that was taken out of the catalogue stays what the line says.
    const known = styleRow ?? { FKey: row.FMaterialKey, FCode: row.FMaterialCode, FName: row.FMaterialName }
    return storedRow(spec, styleOf(known), row, copying)
  }
  const style = styleRow && readStyle(styleRow)
  const [cells = [], sizes = []] = await Promise.all([
    host.cells?.(formKey, String(row.FKey)),
    host.sizes?.(formKey, String(row.FKey)),
  ])
  const emptied = !cells.length && !toNumber(row.FNum)
  if (!style || (!cells.length && !emptied)) throw new DataMissing('未获取到明细数据')
  if (!sizes.length && !emptied) throw new DataMissing('未获取到明细2数据')
  return storedGrid(spec, style, row, { cells, sizes }, copying)
}
