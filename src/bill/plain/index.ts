import { computed, h, markRaw, type Ref } from 'vue'
import { write } from '@/saving/changeSets'
import { exactSum, plainNumber } from '@/utils/numbers'
import { editable } from '../bill'
import { isOptional } from '../header/columns'
import type { BillLines } from '../lines'
import { recordList } from '../recordList'
import type { Bill } from '../types'
import { numberIn, partyIn, textIn, valuesOf } from './cells'
import { useCursor } from './cursor'
import PlainView from './PlainView.vue'
import type { Held, Line, PlainLines, Values } from './types'

export type Editor = ReturnType<typeof useEditor>

/** Lines that are a plain list, each of them one record. */
export const plain =
  (declared: PlainLines) =>
  (bill: Bill): BillLines => {
    const editor = useEditor(declared, bill)
    const { part, lines, cursor, add } = editor
    const totals = useTotals(declared, lines)
    add()
    rehearse(declared, bill, lines.value[0]!)

    return {
      ...part,
      get count() {
        return part.count
      },
      get totals() {
        return totals.value
      },
      load(formKey, header) {
        part.clear()
        return part.load(formKey, header)
      },
      clear() {
        part.clear()
        add()
      },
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
  const { cells, columns, table, isBlank } = declared
  const lists = cells.flatMap((cell) => ('list' in cell ? cell.list(bill) : []))
  const cursor = useCursor(declared)
  const list = recordList<Values>({
    set: 'lines',
    table,
    compared: cells.flatMap(({ from }) => (typeof from === 'string' ? from : (from.key ?? from.name ?? []))),
    read: async (formKey) => (await Promise.all([declared.read(formKey), ...lists.map(({ ready }) => ready())]))[0],
    valuesOf: (row) => valuesOf(bill, cells, row),
    columnsOf: (line) => columnsOf(columns, line, bill),
    isBlank,
    blankGoes: true,
  })

  function remove(line: Line): void {
    if (cursor.target.value?.line === line) cursor.leave()
    list.remove(line)
  }

  const add = () => list.add(valuesOf(bill, cells, {}))
  return { ...list, declared, bill, cursor, add, remove, readOnly: () => !editable(bill) }
}

/** Each line keeps what it adds: a key works out one line again, not hundreds. */
function useTotals({ totals }: PlainLines, lines: Ref<Line[]>) {
  const sums = Object.entries(totals).map(([id, of]) => {
    const shares = computed(() => lines.value.map((line) => computed(() => of(line))))
    return [id, shares] as const
  })
  return computed(() =>
    Object.fromEntries(sums.map(([id, shares]) => [id, exactSum(shares.value.map(({ value }) => value))])),
  )
}

function columnsOf(columns: PlainLines['columns'], line: Line, bill: Bill) {
  const written = Object.entries(columns).flatMap(([name, column]) => {
    const value = valueOf(isOptional(column) ? column.whenSet : column, line, bill)
    return value || !isOptional(column) ? [[name, write(value)] as const] : []
  })
  return Object.fromEntries(written)
}

function valueOf(held: Held, line: Line, bill: Bill): string | null {
  if (typeof held === 'function') return held(line, bill)
  if (held.as === 'chosen') return partyIn(line, held).key
  if (held.as === 'number') return plainNumber(numberIn(line, held))
  return line.texts[held.id] === null ? null : textIn(line, held)
}

/** A cell that the lines lack fails when the screen opens. */
function rehearse({ columns, lineChecks, isBlank, printed }: PlainLines, bill: Bill, line: Line): void {
  columnsOf(columns, line, bill)
  for (const use of [...lineChecks, isBlank, printed]) use(line, 1)
}
