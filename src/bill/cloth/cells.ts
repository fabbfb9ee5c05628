/*
 * Describes the cells of a cloth line as plain objects that say where a value is read from and how
 * it is picked. A pick opens a screen and turns the first row of its answer into a party, or gives
 * undefined where nothing was chosen. The material is central, as picking it also sets the unit
 * and may forget the price. Figures and checks are made by functions that wrap a rule of the line
 * in shared behaviour.
 */
import { ask } from '@/components/dialogs'
import { pick } from '@/picker/answer'
import { sameKey } from '@/saving/records'
import type { KnownRoute } from '@/screens/routes'
import { inFloats, type Arithmetic } from '@/utils/numbers'
import type { PartyField } from '../header/types'
import { labelOf, namedOf, partyOf, storedParty, wholeParty } from '../header/values'
import { linesOf } from '../plain'
import { nameIn, numberIn, partyIn, textIn } from '../plain/cells'
import type { ChosenCell, ComputedCell, Line, LineCheck, LineFigure, NumberCell, TextCell } from '../plain/types'
import type { Bill } from '../types'

/** The cells that all lines of cloth have, by the piece or ordered. */

const placeOf = (bill: Bill, line: Line) => linesOf(bill).indexOf(line)

/**
 * The line is found by identity, so it must be the very object the bill holds; a copy would get
 * the place -1. `more` comes last and can replace the other parameters.
 */
async function pickForLine(route: KnownRoute, bill: Bill, line: Line, more?: Record<string, string>) {
  return (await pick(route, { current: String(placeOf(bill, line)), key: 'projectList', ...more }))?.data[0]
}

export const unitNamed = (name: unknown) => namedOf({ FName: name })

export const unit = (column: string): ChosenCell => ({
  as: 'chosen',
  id: 'unit',
  label: '单位',
  required: true,
  from: { name: column },
  async pick(bill, line) {
    const row = await pickForLine('/pages-devovi/select/selectUnit', bill, line)
    return row && unitNamed(row.FuseUnit)
  },
})

export const materialIn = (line: Line) => wholeParty(line.parties.material!)

/**
 * Code and name of the material, which is chosen once the bill has its partner and brings its unit along. The price of
 * another one is forgotten.
 */
export function materialCells(
  partner: PartyField,
  forgetPrice: (line: Line) => void,
  chosen?: (line: Line, bill: Bill) => void,
) {
  // Both cells returned below share this id, so they show and choose the same party, one of them
  // by its code.
  const material: ChosenCell = {
    as: 'chosen',
    id: 'material',
    label: '货品名称',
    required: true,
    from: { key: 'FMaterialKey', code: 'FMaterialCode', name: 'FMaterialName' },
    // Without a partner the user gets a message and no picker opens; `void` makes the result
    // undefined, as when nothing is picked.
    async pick(bill, line) {
      if (!partyOf(bill, partner).key) return void ask({ text: `请先选择${labelOf(partner, bill)}` })
      const forLine = { type: 'edit', select: 'true' }
      const row = await pickForLine('/pages-devovi/base/material_information', bill, line, forLine)
      // Set here because the picker's row is not handed on to `chosen`.
      if (row) line.parties.unit = unitNamed(row.FuseUnit)
      return row && wholeParty(storedParty({ key: 'modelKey', code: 'modelCode', name: 'modelName' }, row))
    },
    // Expects the new material in the line already. A first material, whose former key is empty,
    // and the same one picked again leave the price alone. The `chosen` called inside is the
    // parameter of `materialCells`, not this method.
    chosen(line, bill, former) {
      if (former.key && !sameKey(former.key, materialIn(line).key)) forgetPrice(line)
      chosen?.(line, bill)
    },
  }
  return [{ ...material, label: '货品编号', shows: 'code' }, material] satisfies [ChosenCell, ChosenCell]
}

export const colour: ChosenCell = {
  as: 'chosen',
  id: 'colour',
  label: '颜色',
  from: { name: 'FCalcuItem02' },
  async pick(bill, line) {
    const selectOption = { eventName: 'colorData', current: placeOf(bill, line) }
    const params = { select: 'true', multiple: 'false', kind: '51', selectOption }
    const row = (await pick('/pages-devovi/base/base_items', params))?.data[0]
    return row && namedOf(row)
  },
}

export const colourCode: TextCell = { as: 'text', id: 'colourCode', label: '色号', from: 'FCalcuItem05' }

export const width: TextCell = { as: 'text', id: 'width', label: '幅宽规格', from: 'FSpec', trimmed: true }

export const note: TextCell = { as: 'text', id: 'note', label: '备注', from: 'FRemark', trimmed: true }

/** The supplier of what a customer gets. */
export const lineSupplier: ChosenCell = {
  as: 'chosen',
  id: 'supplier',
  label: '供应商',
  from: { key: 'FSupplierKey', name: 'FSupplierName' },
  async pick(bill, line) {
    const row = await pickForLine('/pages/select/selectSuppiler', bill, line)
    return row && wholeParty(storedParty({ key: 'supplierKey', name: 'supplierName' }, row))
  },
}

/**
 * A figure that follows from the numbers of its line. One that another client has worked out from them in floating
 * point stands while they do.
 */
export function figure(cell: Pick<ComputedCell, 'id' | 'label' | 'from'>, of: LineFigure) {
  // 85.1 at 44.05 is 3748.655, which rounds to 3748.66 exactly but to 3748.65 in floating point. A
  // stored 3748.65 therefore stands until the line's numbers give something else. A caller that
  // names its arithmetic gets the result in that one, whatever is stored.
  function standing(line: Line, by?: Arithmetic): number {
    const worked = of(line, by)
    const stored = line.texts[cell.id]
    if (by || !stored || Number(stored) === worked) return worked
    const theirs = of(line, inFloats)
    return Number(stored) === theirs ? theirs : worked
  }
  return { as: 'computed', required: true, ...cell, of: standing } satisfies ComputedCell
}

/** A check of one line, with what its message says behind the line's place. */
export const demand =
  (holds: (line: Line) => unknown, text: string): LineCheck =>
  (line, place) =>
    holds(line) ? undefined : `第${place}项${text}`

export const needsMaterial = demand((line) => materialIn(line).key, '请选择货品')

/**
 * Zero counts as missing, a negative number does not.
 */
export const needsNumber = (cell: NumberCell, name = cell.label) =>
  demand((line) => numberIn(line, cell), `请输入${name}`)

export const clothLines = {
  title: '业务',
  across: 5,
  tips: true,
  isBlank: () => false,
  check: (lines: readonly Line[]) => (lines.length ? undefined : '请添加从表项目'),
} as const

/**
 * The two cells read these same columns by their `from`, so a change there belongs here too.
 */
export const colourColumns = { FCalcuItem02: nameIn(colour), FCalcuItem05: { neverNull: colourCode } }

export const printedCloth = (line: Line) => ({
  modelCode: materialIn(line).code,
  modelName: materialIn(line).name,
  colorName: partyIn(line, colour).name,
  colorCode: textIn(line, colourCode),
  Fspec: textIn(line, width),
})
