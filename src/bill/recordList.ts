import { computed, ref, type Ref } from 'vue'
import { getUUID, keyOf, type Asker, type ChangeRow } from '@/api/comm'
import {
  changeTypeOf,
  deletion,
  keyHolder,
  markStored,
  stillNeeded,
  withoutDeleted,
  type Deletable,
} from '@/saving/records'
import { stringIn, type Row } from '@/utils/rows'
import type { BillPart, ComparedColumns } from './lines'

export interface Records<Values> {
  /** Name and table of their change set. */
  set: string
  table: string
  /** The columns that users change. If the server has another value in one of them, another phone has written it. */
  compared: ComparedColumns
  read(formKey: string, asker?: Asker): Promise<Row[]>
  valuesOf(row: Row): Values
  /**
   * The columns written for a line, beside its key. A deleted line is sent with them, too, unless `deletesByKey` is
   * set.
   */
  columnsOf(line: Values & Deletable, formKey: string): Omit<ChangeRow, '__type'>
  deletesByKey?: true
  /** Whether nothing has been entered. Such a line isn't saved while it is new. */
  isBlank(values: Values): boolean
  /** A save removes blank lines, also from the server. */
  blankGoes?: true
}

/** Lines of a bill of which each is one record of the server: how they are loaded, copied, saved and recovered. */
export function recordList<Values extends object>(records: Records<Values>) {
  type Line = Values & Deletable
  const all = ref([]) as Ref<Line[]>
  const lines = computed(() => withoutDeleted(all.value))
  /** The bill whose lines are shown or on their way. */
  let shown = ''

  const fresh = (values: Values): Line => ({ ...values, key: getUUID(), saved: false, sent: false, deleted: false })
  const stored = (row: Row): Line => ({ ...fresh(records.valuesOf(row)), key: stringIn(row, 'FKey'), saved: true })
  /** Whether a save has anything to write for it. */
  const isWritten = (line: Line) => line.saved || !(line.deleted || records.isBlank(line))
  /** Whether the next save takes it away. */
  const isRemoved = (line: Line) => line.deleted || (records.blankGoes && records.isBlank(line))

  function remove(line: Line): void {
    line.deleted = true
    all.value = all.value.filter(stillNeeded)
  }

  function changeOf(line: Line, formKey: string): ChangeRow {
    line.sent = true
    if (isRemoved(line) && records.deletesByKey) return deletion(line.key)
    const __type = isRemoved(line) ? 'delete' : changeTypeOf(line)
    return { ...records.columnsOf(line, formKey), __type, FKey: keyHolder(line) }
  }

  const part: Omit<BillPart, 'view'> = {
    tables: { [records.set]: records.table },
    compared: { [records.set]: records.compared },
    get count() {
      return lines.value.filter(isWritten).length
    },
    async load(formKey) {
      part.clear()
      shown = formKey
      const rows = await records.read(formKey)
      if (shown === formKey) all.value = rows.map(stored)
      return { [records.set]: rows }
    },
    read: async (formKey, asker) => ({ [records.set]: await records.read(formKey, asker) }),
    copy: () => Promise.resolve(() => (all.value = lines.value.map(fresh))),
    clear() {
      shown = ''
      all.value = []
    },
    removeAll: () => all.value.forEach(remove),
    changes(formKey) {
      const rows = all.value.filter(isWritten).map((line) => changeOf(line, formKey))
      return rows.length ? { [records.set]: rows } : {}
    },
    sent(changes) {
      const keys = new Set(changes[records.set]?.map(keyOf))
      // A line that wasn't written is no part of the saved bill.
      all.value = all.value.filter((line) => keys.has(line.key) && !isRemoved(line))
      for (const line of all.value) line.saved = true
    },
    recover: async (formKey) => markStored(all.value, await records.read(formKey)),
  }

  /** Puts a new line behind another one, or first when there is none. */
  const insert = (values: Values, behind?: Line) =>
    void all.value.splice(behind ? all.value.indexOf(behind) + 1 : 0, 0, fresh(values))

  return { part, lines, remove, insert, add: (values: Values) => void all.value.push(fresh(values)) }
}
