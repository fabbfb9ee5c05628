import { computed, h, markRaw, shallowRef } from 'vue'
import type { Row } from '@/api/comm'
import { toNumber } from '@/utils/numbers'
import { changeSets, takeBack } from './changes'
import { useEditor } from './editor'
import GoodsView from './GoodsView.vue'
import { inTurns } from './inTurns'
import { live, quantityOf, readStyle, styleOf, type Line } from './line'
import { printRows, printStyles, type PrintWay } from './print'
import { settle } from './recovery'
import type { LineSpec } from './lineSpec'
import { storedGrid, storedRow } from './stored'
import { LinesMissing, type GoodsLines, type LineHost } from './types'

/** The lines of one open bill. */
export function goodsLines(spec: LineSpec, host: LineHost): GoodsLines {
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
    editor.entry.leave()
    for (const line of found) line.folded = editor.startsFolded()
    lines.value = found
    void inTurns(found, editor.askStock)
  }

  const way = (mode: PrintWay['mode']): PrintWay => ({
    mode,
    colours: editor.colours.items.value,
    moneyOf: editor.money,
  })

  return {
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
    changeSets: (formKey) => changeSets(spec, lines.value, formKey, host.header),
    sent: (sets) => (lines.value = takeBack(lines.value, sets)),
    settle: (formKey) => settle(host, lines.value, formKey),
    reprice: () => editor.askPrices(live(lines.value)),
    unlinkOrders: editor.unlinkOrders,
    printRows: (mode) => printRows(spec, lines.value, way(mode)),
    printStyles: spec.edition === 'grid' ? (mode) => printStyles(spec, lines.value, way(mode)) : undefined,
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
  if (!style || (!cells.length && !emptied)) throw new LinesMissing('未获取到明细数据')
  if (!sizes.length && !emptied) throw new LinesMissing('未获取到明细2数据')
  return storedGrid(spec, style, row, { cells, sizes }, copying)
}
