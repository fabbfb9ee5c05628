import type { Asker } from '@/api/comm'
import { alert } from '@/components/dialogs'
import { plainKey, sameKey } from '@/saving/records'
import { flagIn, type Row } from '@/utils/rows'
import { setValue, storedValueOf, valueOf } from '../form'
import type { Field, FieldLook, Form, StoredRecord } from '../types'
import type { ChoiceField, Option } from './choices'
import TickList from './TickList.vue'

export interface Tick extends Option {
  ticked: boolean
  /** Bills use it, so the tick can't be taken away. */
  locked: boolean
  /** left: it was in the list until the list changed. unseen: it is stored, but was never in the list. */
  place: 'shown' | 'left' | 'unseen'
}

interface Listing extends Pick<ChoiceField, 'after'> {
  /** Has a button 全选. */
  all?: true
}

export interface TickField extends Field<readonly Tick[]>, Listing {
  /** The stored ticks, each with the key of its own row. */
  storedTicks(stored: StoredRecord): { item: string; rowKey: string; locked: boolean }[]
}

export interface DeclaredTicks extends FieldLook, Listing {
  /** A function where the list depends on the record. A new record then starts with an empty list. */
  options: readonly Option[] | ((row: Row, asker: Asker) => Promise<readonly Option[]>)
  /** The columns of the rows in which the ticks are stored. */
  from: { item: string; rowKey: string; locked?: string }
  /** The key of an option that is always ticked. */
  preset?: number
  /** The next new record starts with the same ticks. */
  keptForNext?: true
}

export function ticks({ options, from, preset, keptForNext, ...look }: DeclaredTicks): TickField {
  const ticksWithPreset = (offered: readonly Option[], known: readonly Tick[] = []) =>
    ticksFor(known, offered).map((tick) => (Number(tick.key) === preset ? { ...tick, ticked: true } : tick))
  const field: TickField = {
    view: TickList,
    blank: ticksWithPreset(typeof options === 'function' ? [] : options),
    storedTicks: ({ lists }) =>
      (lists?.get(field) ?? []).map((row) => ({
        item: String(row[from.item]),
        rowKey: String(row[from.rowKey]),
        locked: from.locked !== undefined && flagIn(row, from.locked),
      })),
    async read(stored, asker) {
      const known = field
        .storedTicks(stored)
        .map(({ item, locked }): Tick => ({ key: item, name: '', ticked: true, locked, place: 'unseen' }))
      return ticksWithPreset(typeof options === 'function' ? await options(stored.row, asker) : options, known)
    },
    next: keptForNext && ((list) => list),
    copied: (list) => list.filter(({ place }) => place === 'shown'),
    settled: (list) => list.filter(({ place, locked }) => place !== 'left' || locked),
    plain: (list) => list.flatMap(({ ticked, key }) => (ticked ? plainKey(key) : [])).sort(),
    catchUp: (form, stored) => keepLocked(form, field, stored),
    ...look,
  }
  return field
}

/** The server has refused to give the options. The ticks of a stored record stay, but there are no names to show. */
export function isUnlisted(form: Form, field: TickField): boolean {
  const { record, optionsAsker } = form
  const ticks = valueOf(form, field)
  return (
    record.saved && optionsAsker.refused.size > 0 && ticks.length > 0 && ticks.every(({ place }) => place === 'unseen')
  )
}

const findOption = <One extends Option>(list: readonly One[], { key }: Option) =>
  list.find((one) => sameKey(one.key, key))

/** Makes ticks of the options. Known ticks that are no longer offered stay at the end, out of sight. */
function ticksFor(known: readonly Tick[], offered: readonly Option[]): Tick[] {
  // A size can stand in several slots of its group, and is shown once.
  const options = offered.filter((option) => findOption(offered, option) === option)
  const hidden = known.filter((tick) => !findOption(options, tick))
  return [
    ...options.map((option): Tick => ({
      ticked: false,
      locked: false,
      ...findOption(known, option),
      ...option,
      place: 'shown',
    })),
    ...hidden.map((tick): Tick => (tick.place === 'shown' ? { ...tick, place: 'left' } : tick)),
  ]
}

/** Gives the field other options. Only ticks that are stored or locked stay; a copy's locks are those of its source. */
export function offerOptions(form: Form, field: TickField, options: readonly Option[]): void {
  const stored = storedValueOf(form, field)
  const known = valueOf(form, field).map((tick) => {
    const locked = tick.locked && form.record.saved
    return { ...tick, locked, ticked: locked || (tick.ticked && Boolean(findOption(stored, tick)?.ticked)) }
  })
  setValue(form, field, ticksFor(known, options))
}

/** Bills may have come to use something that the user has just unticked. It is ticked again, and the user is told. */
function keepLocked(form: Form, field: TickField, stored: readonly Tick[]): void {
  const before = valueOf(form, field)
  const locked = (tick: Tick) => Boolean(findOption(stored, tick)?.locked)
  const tickedAgain = before.filter((tick) => !tick.ticked && locked(tick))
  setValue(
    form,
    field,
    before.map((tick) => ({ ...tick, locked: locked(tick), ticked: tick.ticked || locked(tick) })),
  )
  if (!tickedAgain.length) return
  void alert(`${tickedAgain.map(({ name }) => name).join('、')}已被单据使用，仍保留在${field.label}中`)
}

export function setTicks(form: Form, field: TickField, which: readonly Tick[], ticked: boolean): void {
  const changed = (tick: Tick) => (which.includes(tick) && !tick.locked ? { ...tick, ticked } : tick)
  setValue(form, field, valueOf(form, field).map(changed))
}
