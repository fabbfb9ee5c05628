/*
 * Builds fixed test data and draws it in one of three ways into the element called place. It
 * offers two functions on window: drawTable draws and times the first rows, and scrollTable then
 * scrolls what was drawn. Call them in that order and once per page load, since nothing empties
 * place between tables. Data is prepared while the module loads, so its cost stays outside the
 * timings.
 */
import { AllCommunityModule, createGrid, ModuleRegistry, type ColDef } from 'ag-grid-community'
import { createApp, h } from 'vue'
import { pivot } from '@/pages-devovi/other/pivot'
import type { ReportColumn } from '@/report/types'
import { layoutOf } from '@/report/table/columns'
import DataTable from '@/report/table/DataTable.vue'
import '@/style.css'

// AG Grid needs its modules registered before createGrid is called.
ModuleRegistry.registerModules([AllCommunityModule])

const sizes = Array.from({ length: 58 }, (_, at): ReportColumn => ({
  field: `size${at}`,
  label: `尺码${at}`,
  total: true,
}))
/**
 * Two text columns and 58 sizes make 60 columns.
 */
const columns: ReportColumn[] = [{ field: 'code', label: '款号' }, { field: 'colour', label: '颜色' }, ...sizes]
/**
 * Figures are computed, not random, so all runs draw the same: row 3, column 5 gives (21 + 65) %
 * 400 = 86. The first two columns get texts such as code3.
 */
const cell = (field: string, row: number, at: number) => (at < 2 ? `${field}${row}` : (row * 7 + at * 13) % 400)
const rows = Array.from({ length: 500 }, (_, row) =>
  Object.fromEntries(columns.map(({ field }, at) => [field, cell(field, row, at)])),
)
const totals = Object.fromEntries(
  sizes.map(({ field }) => [field, rows.reduce((sum, row) => sum + Number(row[field]), 0)]),
)

/** 60 sizes, with zeros and shortages; every fifth row is a subtotal. */
const pivotSizes = Array.from({ length: 60 }, (_, at): ReportColumn => ({
  field: `FSIZE_${at}`,
  label: `尺码${at}`,
  total: true,
}))
/**
 * The index 60 lies just past the last size and serves the total column, whose value is therefore
 * made up by figure and is not a sum.
 */
const pivotRow = (FMaterialCode: string, FColorName: string, figure: (at: number) => number) => ({
  FMaterialCode,
  FColorName,
  ...Object.fromEntries(pivotSizes.map(({ field }, at) => [field, figure(at)])),
  FSizeNumTotal: figure(60),
})
/**
 * Taking off 20 moves the range to -20 to 379, which yields the shortages: row 0 starts at -20.
 * Rows 4, 9, 14 and so on carry 小计 in place of a code.
 */
const pivotRows = rows.map((_, row) =>
  pivotRow(row % 5 === 4 ? '小计' : `code${row}`, `colour${row}`, (at) => ((row * 7 + at * 13) % 400) - 20),
)
const pivotTotals = pivotRow('总计', '', (at) => 90000 + at)

const place = document.getElementById('place')!

const tables = {
  ours() {
    place.style.display = 'flex'
    const layout = { frozen: columns.slice(0, 2), scrolling: columns.slice(2) }
    const shown = { from: 1, count: rows.length, totalled: true, totals }
    createApp({ render: () => h(DataTable, { layout, rows, ...shown }) }).mount(place)
  },
  pivot() {
    place.style.display = 'flex'
    const report = pivot('结存')
    const view = { frozen: true, scrolls: true }
    // The report arranges layout and rows itself before DataTable gets them, and its rowTone is
    // passed along as well.
    const drawn = report.arrange({ layout: layoutOf(report, { ...view, sizes: pivotSizes }), rows: pivotRows }, view)
    const shown = { from: 1, count: pivotRows.length, totalled: true, totals: pivotTotals, rowTone: report.rowTone }
    createApp({ render: () => h(DataTable, { ...drawn, ...shown }) }).mount(place)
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
/**
 * The cell selector tells when rows have appeared, and the scroller is the element that gets
 * moved. Both must match the markup each table renders, or drawTable waits without end.
 */
const own = { cell: '.rows .row .cell', scroller: '.data-table' }
const parts = {
  ours: own,
  pivot: own,
  grid: { cell: '.ag-grid-scrolling-rows .ag-cell', scroller: '.ag-grid-viewport' },
}

type Which = keyof typeof tables
const frame = () => new Promise<number>((done) => requestAnimationFrame(done))

Object.assign(window, {
  /** Milliseconds until the first rows are painted. */
  async drawTable(which: Which): Promise<number> {
    const start = performance.now()
    tables[which]()
    // Checks once per frame until a cell exists. The further frame and the timeout let that cell
    // be painted before the clock is read.
    while (!document.querySelector(parts[which].cell)) await frame()
    await frame()
    await new Promise((painted) => setTimeout(painted))
    return performance.now() - start
  },
  /** Scrolls down and to the right and back; the length of each frame. */
  async scrollTable(which: Which): Promise<number[]> {
    const box = document.querySelector(parts[which].scroller)!
    const frames: number[] = []
    let last = await frame()
    // Steps 0 to 39 go down by 60 px each, 2,400 px in all, and 40 to 79 come back up. Steps 80 to
    // 119 go right by 40 px each, and the rest return.
    for (let step = 0; step < 160; step++) {
      const back = step % 80 >= 40 ? -1 : 1
      if (step < 80) box.scrollTop += 60 * back
      else box.scrollLeft += 40 * back
      // Waiting for a frame after each step gives one length per step, 160 in all.
      const now = await frame()
      frames.push(now - last)
      last = now
    }
    return frames
  },
})
