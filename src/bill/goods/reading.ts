import type { Asker } from '@/api/comm'
import type { ValueKind } from '@/saving/values'
import { exactSum, toNumber } from '@/utils/numbers'
import { stringIn, type Row } from '@/utils/rows'
import { storedParty, wholeParty } from '../header/values'
import { allInTurns } from '../inTurns'
import { DataMissing, type ComparedColumns, type StoredRows } from '../lines'
import { isField, lineFields } from './lineFields'
import { readStyle, styleOf, type Line } from './line'
import { sourceOf, type LineColumns, type LineSpec, type Source } from './lineSpec'
import { byCell, nameOfCell, storedGrid, storedRow } from './stored'
import type { LineHost } from './types'

interface Read {
  line: Line
  cells: Row[]
}

/** The lines of a stored bill. `show` gets them while they come, from the first one on. */
export async function readLines(
  spec: LineSpec,
  host: LineHost,
  formKey: string,
  why: 'load' | 'copy',
  show: (lines: Line[]) => void,
): Promise<StoredRows> {
  const rows = await host.lines(formKey, why)
  const came = inSteps(rows.length, show)
  const read = await allInTurns([...rows.entries()], async ([at, row]) => {
    let one: Read | undefined
    try {
      return (one = await readLine(spec, host, formKey, row, why === 'copy'))
    } finally {
      came(at, one?.line)
    }
  })
  if (spec.shape === 'grid') read.forEach(holdsAllCells)
  const cells = read.flatMap((one) => one.cells)
  return setsOf(spec, rows, cells)
}

/** Takes lines in any order and shows them in theirs, from the first one on. Those that were lost are left out. */
function inSteps(count: number, show: (lines: Line[]) => void) {
  const lines: (Line | null)[] = []
  let ready = 0
  let shown = 0
  return (at: number, line: Line | null = null): void => {
    lines[at] = line
    while (lines[ready] !== undefined) ready++
    // Drawing holds up the next requests, so the first steps grow; many lines at once would hold up the finger.
    const step = Math.min(shown * 3, 20)
    if (ready === shown || (ready < shown + step && ready < count)) return
    shown = ready
    show(lines.slice(0, ready).filter((one) => one !== null))
  }
}

async function readLine(spec: LineSpec, host: LineHost, formKey: string, row: Row, copying: boolean): Promise<Read> {
  const [styleRow, cells = [], sizes = []] = await Promise.all([
    host.style(stringIn(row, 'FMaterialKey')),
    host.cells?.(formKey, stringIn(row, 'FKey')),
    host.sizes?.(formKey, stringIn(row, 'FKey')),
  ])
  if (spec.shape === 'rows') {
    // If a style was removed from the goods data, the line still has its code and name.
    const named = storedParty({ key: 'FMaterialKey', code: 'FMaterialCode', name: 'FMaterialName' }, row)
    const style = styleRow ? styleOf(styleRow) : { ...styleOf({}), ...wholeParty(named) }
    return { line: storedRow(spec, style, row, copying), cells }
  }
  if (!styleRow) {
    const code = stringIn(row, 'FMaterialCode') || stringIn(cells[0] ?? {}, 'FMaterialCode')
    throw outOfReach(`款号${code && `“${code}”`}已不在货品资料中，无法显示`, inGoodsData)
  }
  const style = readStyle(styleRow)
  const emptied = !cells.length && !toNumber(row.FNum)
  if (!style || (!cells.length && !emptied)) throw new DataMissing('未获取到明细数据')
  return { line: storedGrid(spec, style, row, { cells, sizes }, copying), cells }
}

const inGoodsData = '请先在货品资料中恢复'

/** An error that opening the bill again won't mend. */
const outOfReach = (what: string, remedy: string) =>
  Object.assign(new DataMissing(`${what}。单据只能查看，${remedy}`), { forGood: true })

/** Fails if stored cells have no place in the grid, because a save would leave them behind. */
function holdsAllCells({ line: { style, cells }, cells: stored }: Read): void {
  const filled = stored.filter((row) => toNumber(row.FNum))
  if (cells.filter(toNumber).length === filled.length) return
  const shown = byCell(style, stored)
  const left = filled.filter((row) => !shown.includes(row))
  const lost = left.filter((row) => !nameOfCell(style, row))
  if (!lost.length) {
    const [twice] = left
    throw outOfReach(`款号“${style.code}”的“${nameOfCell(style, twice!)}”存了多次，无法显示`, '请在电脑端合并')
  }
  const quantity = exactSum(lost.map((row) => row.FNum))
  throw outOfReach(`款号“${style.code}”有数量 ${quantity} 的颜色或尺码已不在货品资料中，无法显示`, inGoodsData)
}

/** What the server has now of the lines, and of the cells of those that this phone knows. */
export async function readAgain(
  spec: LineSpec,
  host: LineHost,
  formKey: string,
  known: readonly Line[],
  asker: Asker,
): Promise<StoredRows> {
  const stored = known.filter(({ saved, sent }) => saved || sent)
  const cellsOf = async ({ key }: Line) => (await host.cells?.(formKey, key, asker)) ?? []
  const [rows, cells] = await Promise.all([
    host.lines(formKey, 'check', asker),
    // Requests for which the user waits go first.
    allInTurns(stored, cellsOf, asker.quiet ? 2 : undefined),
  ])
  return setsOf(spec, rows, cells.flat())
}

const setsOf = (spec: LineSpec, rows: Row[], cells: Row[]): StoredRows =>
  spec.shape === 'grid' ? { styles: rows, cells } : { rows }

const kinds = { number: 'number', text: 'text', name: 'text', partner: 'key', given: undefined } as const

/** Of what the user types or picks; the rest is worked out, or comes along with a style or an order. */
function kindOf(source: Source | undefined): ValueKind | undefined {
  if (isField(source)) return kinds[lineFields[source].as]
  return source === 'styleKey' || source === 'orderKey' ? 'key' : undefined
}

const comparedIn = (columns: LineColumns): ComparedColumns =>
  Object.fromEntries(
    Object.entries(columns).flatMap(([name, column]) => {
      const kind = kindOf(sourceOf(column))
      return kind ? [[name, kind]] : []
    }),
  )

export const comparedOf = ({ columns }: LineSpec): Record<string, ComparedColumns> =>
  'rows' in columns
    ? { rows: comparedIn(columns.rows) }
    : { styles: comparedIn(columns.styles), cells: comparedIn(columns.cells) }
