/*
 * Turns a declaration of cells, checks and totals into the `lines` part of a bill whose lines are
 * flat records. `useEditor` joins a record list with a cursor and the choosing of parties. `plain`
 * adds totals, checks, printing and the view, and puts the editor on the result, where `editorOf`
 * finds it again. The editor's `lines` ref is the state that these parts share. When a record is
 * written, each column's source is resolved by `valueOf`, which the rehearsal at the opening also
 * runs once.
 */
import { computed, h, markRaw, watch } from 'vue'
import { writtenColumns } from '@/saving/changeSets'
import type { ValueKind } from '@/saving/values'
import { exactSum, inFloats, plainNumber } from '@/utils/numbers'
import { chooseNamed } from '../header/fields'
import type { TextsAndParties } from '../header/types'
import { heldIn } from '../header/values'
import type { BillLines } from '../lines'
import { perLine } from '../perLine'
import { recordList } from '../recordList'
import { may } from '../state'
import type { Bill } from '../types'
import { newCells, numberIn, partyIn, storedCells } from './cells'
import { useCursor } from './cursor'
import PlainView from './PlainView.vue'
import type { Cell, ChosenCell, LineSource, Line, PlainLines } from './types'

export type PlainEditor = ReturnType<typeof useEditor>

type Plain = BillLines & { editor: PlainEditor }

/** Gives the editor of a bill whose declaration says `plain()`. */
export const editorOf = ({ lines }: Bill): PlainEditor => (lines as Plain).editor
export const linesOf = (bill: Bill) => editorOf(bill).lines.value

/** Lines that are a plain list, each of them one record. */
export const plain =
  (declared: PlainLines) =>
  (bill: Bill): Plain => {
    const editor = useEditor(declared, bill)
    const { part, lines, cursor, add } = editor
    const computedCells = declared.cells.filter((cell) => cell.as === 'computed')
    // The wrapper passes on the line alone. `map` below also hands over an index, and a figure
    // would take that for `by`, its arithmetic.
    const sums = Object.entries(declared.totals).map(([id, of]) => [id, perLine((line: Line) => of(line))] as const)
    const totals = computed(() => Object.fromEntries(sums.map(([id, of]) => [id, exactSum(lines.value.map(of))])))
    // A new bill opens with one blank line. It must be there before the rehearsal, which reads
    // `lines.value[0]`.
    add()
    rehearse(declared, bill, lines.value[0]!)

    return {
      ...part,
      editor,
      // Spreading `part` reads a getter once and keeps the value, so `count` is declared again to
      // stay live.
      get count() {
        return part.count
      },
      get hasGoods() {
        return lines.value.some(({ parties }) => Object.values(parties).some(({ key }) => key))
      },
      get totals() {
        return totals.value
      },
      get lacksFigures() {
        const numbers = declared.cells.filter((cell) => cell.as === 'number')
        return lines.value.some((line) => numbers.some((cell) => heldIn(line.texts, cell) === undefined))
      },
      // Works the totals out anew at each call. `inFloats` goes into each figure as well as into
      // the sum, so both steps use the same arithmetic.
      totalsInFloats: () =>
        Object.fromEntries(
          Object.entries(declared.totals).map(([id, of]) => [
            id,
            Number(inFloats.sum(lines.value.map((line) => of(line, inFloats)))),
          ]),
        ),
      async copy(formKey) {
        const place = await part.copy(formKey)
        return () => {
          place()
          // The stored values of computed cells are those of the copied bill.
          for (const { texts } of lines.value) for (const { id } of computedCells) texts[id] = ''
        }
      },
      clear() {
        part.clear()
        add()
      },
      // Gives computed cells the text that `valueOf` works out for their columns, so that a saved
      // bill shows the stored values without being read again.
      sent(changes) {
        part.sent(changes)
        for (const line of lines.value) for (const { id, of } of computedCells) line.texts[id] = plainNumber(of(line))
      },
      leave: cursor.leave,
      ready: () => declared.ready?.(bill) ?? Promise.resolve(true),
      check() {
        cursor.leave()
        const failed = lines.value.flatMap((line, at) => declared.lineChecks.map((check) => check(line, at + 1)))
        return declared.check?.(lines.value) ?? failed.find(Boolean)
      },
      printed: { rows: () => lines.value.map((line, at) => ({ serial: at + 1, ...declared.printed(line) })) },
      view: markRaw(() => h(PlainView, { editor })),
    }
  }

/** What the user can do with the lines; the components draw them and call this. */
function useEditor(declared: PlainLines, bill: Bill) {
  const { columns, table, isBlank, deletesByKey } = declared
  const cells = [...declared.cells, ...(declared.unseen ?? [])]
  const lists = cells.flatMap((cell) => ('list' in cell ? { list: cell.list(bill), names: !cell.from.name } : []))
  const cursor = useCursor(declared)
  const list = recordList<TextsAndParties>({
    set: 'lines',
    table,
    compared: Object.fromEntries(declared.cells.flatMap((cell) => comparedIn(cell, columns))),
    // Only lists of cells without a `from.name` are waited for, since their stored lines bring a
    // key alone. They load alongside the rows, and `[0]` picks the rows out. If one list fails to
    // load, the whole read fails.
    async read(formKey, asker = { signal: bill.signal }) {
      const naming = lists.filter(({ names }) => names).map(({ list }) => list.loaded())
      return (await Promise.all([declared.read(formKey, asker), ...naming]))[0]
    },
    valuesOf: (row) => storedCells(bill, cells, row),
    columnsOf: (line) => columnsOf(columns, line, bill),
    deletesByKey,
    isBlank,
    blankGoes: true,
  })

  // Nobody can type into a line that was deleted.
  const present = () => !cursor.target.value || list.lines.value.includes(cursor.target.value.line)
  // With `sync` this runs within the change of the list itself. By default it would wait for Vue's
  // next flush, and code running before that could still type into the line.
  watch(list.lines, () => present() || cursor.leave(), { flush: 'sync' })

  // The sheet or screen may stay open for long, so the right to edit is checked after it, and the
  // former party is read again then. The new party is set before `chosen` runs, which gets the
  // former one as an argument.
  async function choose(line: Line, cell: ChosenCell): Promise<void> {
    cursor.leave()
    const { name } = partyIn(line, cell)
    const chosen = await ('list' in cell ? chooseNamed(cell.list(bill), cell.label, name) : cell.pick(bill, line))
    if (!chosen || !may(bill, 'edit')) return
    const former = partyIn(line, cell)
    line.parties[cell.id] = chosen
    cell.chosen?.(line, bill, former)
  }

  const add = () => list.add(newCells(cells))
  const insert = (behind?: Line) => list.insert(newCells(cells), behind)
  return { ...list, declared, bill, cursor, choose, add, insert, readOnly: () => !may(bill, 'edit') }
}

/**
 * The column that shows a change of the cell, spelled as it is written. A name that the server only adds to a key may
 * change without the bill.
 */
function comparedIn(cell: Cell, columns: PlainLines['columns']): [column: string, kind: ValueKind][] {
  if (cell.as === 'computed' || 'fixed' in cell) return []
  const written = (from: string) => Object.keys(columns).find((name) => name.toLowerCase() === from.toLowerCase())
  if (cell.as !== 'chosen') return [[written(cell.from) ?? cell.from, cell.as]]
  const { key, name = '' } = cell.from
  // A chosen cell is compared by its key if its name is no written column. With `{ key: 'AKey',
  // name: 'AName' }` and only `akey` written, the result is `akey` as a key; with `AName` written
  // too, it is `AName` as text.
  return key && !written(name) ? [[written(key) ?? key, 'key']] : [[written(name) ?? name, 'text']]
}

const columnsOf = (columns: PlainLines['columns'], line: Line, bill: Bill) =>
  writtenColumns(columns, (held) => valueOf(held, line, bill))

function valueOf(held: LineSource, line: Line, bill: Bill): string | null | undefined {
  if (typeof held === 'function') return held(line, bill)
  if (held.as === 'chosen') return heldIn(line.parties, held).key
  if (held.as === 'computed') return plainNumber(held.of(line))
  const text = heldIn(line.texts, held)
  // An undefined text stays undefined, so that its column isn't sent, instead of becoming a
  // number.
  return text !== undefined && held.as === 'number' ? plainNumber(numberIn(line, held)) : text
}

/** If a declaration refers to a cell that the lines lack, this fails when the screen opens. */
function rehearse({ columns, lineChecks, isBlank, printed }: PlainLines, bill: Bill, line: Line): void {
  // The results are dropped; these calls matter only if one of them throws.
  columnsOf(columns, line, bill)
  for (const use of [...lineChecks, isBlank, printed]) use(line, 1)
}
