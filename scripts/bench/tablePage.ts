import { AllCommunityModule, createGrid, ModuleRegistry, type ColDef } from 'ag-grid-community'
import { createApp, h } from 'vue'
import type { Column } from '@/report/types'
import DataTable from '@/report/table/DataTable.vue'
import '@/style.css'

ModuleRegistry.registerModules([AllCommunityModule])

const sizes = Array.from({ length: 58 }, (_, at): Column => ({ field: `size${at}`, label: `尺码${at}`, total: true }))
const columns: Column[] = [{ field: 'code', label: '款号' }, { field: 'colour', label: '颜色' }, ...sizes]
const cell = (field: string, row: number, at: number) => (at < 2 ? `${field}${row}` : (row * 7 + at * 13) % 400)
const rows = Array.from({ length: 500 }, (_, row) =>
  Object.fromEntries(columns.map(({ field }, at) => [field, cell(field, row, at)])),
)
const totals = Object.fromEntries(
  sizes.map(({ field }) => [field, rows.reduce((sum, row) => sum + Number(row[field]), 0)]),
)

const place = document.getElementById('place')!

const tables = {
  ours() {
    place.style.display = 'flex'
    const layout = { frozen: columns.slice(0, 2), scrolling: columns.slice(2) }
    const shown = { from: 1, count: rows.length, totalled: true, totals }
    createApp({ render: () => h(DataTable, { layout, rows, ...shown }) }).mount(place)
  },
  grid() {
    const columnDefs = columns.map(({ field, label }, at): ColDef => ({
      field,
      headerName: label,
      width: at < 2 ? 90 : 70,
      pinned: at < 2 ? 'left' : undefined,
    }))
    createGrid(place, { columnDefs, rowData: rows, pinnedBottomRowData: [totals], rowHeight: 36, headerHeight: 36 })
  },
}
const cells = { ours: '.rows .row .cell', grid: '.ag-grid-scrolling-rows .ag-cell' }
const scrollers = { ours: ['.data-table', '.data-table'], grid: ['.ag-grid-viewport', '.ag-grid-viewport'] }

type Which = keyof typeof tables
const frame = () => new Promise<number>((done) => requestAnimationFrame(done))

Object.assign(window, {
  /** Milliseconds until the first rows are painted. */
  async drawTable(which: Which): Promise<number> {
    const start = performance.now()
    tables[which]()
    while (!document.querySelector(cells[which])) await frame()
    await frame()
    await new Promise((painted) => setTimeout(painted))
    return performance.now() - start
  },
  /** Scrolls down and to the right and back; the length of each frame. */
  async scrollTable(which: Which): Promise<number[]> {
    const [down, across] = scrollers[which].map((selector) => document.querySelector(selector)!)
    const frames: number[] = []
    let last = await frame()
    for (let step = 0; step < 160; step++) {
      const back = step % 80 >= 40 ? -1 : 1
      if (step < 80) down!.scrollTop += 60 * back
      else across!.scrollLeft += 40 * back
      const now = await frame()
      frames.push(now - last)
      last = now
    }
    return frames
  },
})
