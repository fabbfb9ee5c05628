import { ref, shallowRef, triggerRef, watch, type ShallowRef } from 'vue'
import { alert, ask } from '@/components/dialogs'
import { stillNeeded, withoutDeleted } from '@/saving/records'
import { useSystemSetting } from '@/store/systemSetting'
import { choices } from '@/utils/choices'
import { exactSum, toNumber } from '@/utils/numbers'
import type { Row } from '@/utils/rows'
import { inTime } from '@/utils/waiting'
import { namedOf } from '../header/values'
import { inTurns } from '../inTurns'
import { askNumberForAll } from '../keypad/batch'
import { perCustomer, type CustomerChange } from '../perCustomer'
import { perLine } from '../perLine'
import { useCursor } from './cursor'
import { textsFrom, type LineField } from './lineFields'
import { amountOf, newLine, noOrder, quantityOf, readStyle, renew, styleOf, type Line } from './line'
import type { LineSpec } from './lineSpec'
import { useServerPrices } from './serverPrices'
import { fillCells, stockOf } from './stored'
import type { LineHost, LineSummary, OrderLink } from './types'

export type GoodsEditor = ReturnType<typeof useEditor>

/** What the user can do with the lines. The components draw them and call these functions. */
export function useEditor(spec: LineSpec, host: LineHost, lines: ShallowRef<Line[]>) {
  const settings = useSystemSetting()
  const cursor = useCursor(spec)
  /** A picker is open or about to be. */
  const busy = ref(false)

  const counted = perLine((line: Line) => ({ quantity: quantityOf(spec, line), money: amountOf(spec, line) }))
  const quantity = (line: Line) => (host.saved ? line.stored.quantity : undefined) ?? counted(line).quantity
  const money = (line: Line) => (host.saved ? line.stored.money : undefined) ?? counted(line).money

  const summary = (line: Line): LineSummary => ({
    key: line.key,
    style: line.style,
    order: line.order,
    quantity: quantity(line),
    price: toNumber(line.values.price),
  })

  const { askPrices, pricesAreThere } = useServerPrices(spec, host, { lines, summary })

  /** Only one picker opens at a time, and the keypad closes before it. */
  async function picking(work: () => Promise<void>): Promise<void> {
    if (busy.value || host.readOnly) return
    cursor.leave()
    busy.value = true
    try {
      await work()
    } finally {
      busy.value = false
    }
  }

  const styleFrom = (row: Row) => (spec.shape === 'grid' && readStyle(row)) || styleOf(row)

  const picked = (row: Row, values: Partial<Line['values']> = {}) =>
    newLine(spec, styleFrom(row), { ...textsFrom(row, 'given'), ...values })

  const add = (after?: Line) =>
    picking(async () => {
      const row = await host.pickStyle('add')
      if (row) askAll(insert(picked(row), after))
    })

  const importLines = (after?: Line) =>
    picking(async () => {
      const unpriced: Line[] = []
      let last = after
      for (const { style, order, values, cells, askPrice } of (await host.importLines?.()) ?? []) {
        const line = (last = insert(picked(style, values), last))
        line.order = order
        if (cells) takeOver(line, cells)
        if (askPrice) unpriced.push(line)
        void askStock(line)
      }
      void askPrices(unpriced, ['price'])
    })

  /** The style may have lost a colour or a size since it was ordered, or a cell may be named twice. */
  function takeOver(line: Line, cells: readonly Row[]): void {
    fillCells(line, cells)
    const left = exactSum([...cells.map(({ FNum }) => FNum), -quantityOf(spec, line)])
    if (left > 0) void alert(`款号“${line.style.code}”有数量 ${left} 未能引入，请核对货品资料中的颜色和尺码`)
  }

  const replace = (line: Line) =>
    picking(async () => {
      const row = await host.pickStyle('edit')
      if (!row) return
      if (spec.shape === 'rows') {
        const { style, values } = picked(row)
        const { listPrice, price, unit, bedNo, openQuantity } = values
        Object.assign(line, { style, missing: {}, stock: [] })
        Object.assign(line.values, { listPrice, price, unit, bedNo, openQuantity })
        line.original.clear()
        return askAll(line)
      }
      // The cells belong to the former style, so that line is deleted and a new one takes its place.
      const fresh = picked(row)
      fresh.order = line.order
      insert(fresh, line)
      drop([line])
      askAll(fresh)
    })

  const chooseOrder = (line: Line) =>
    picking(async () => {
      const order = await host.pickOrder?.()
      if (!order) return
      line.order = order
      foldOthers(line)
      askAll(line)
    })

  function insert(line: Line, after?: Line): Line {
    const at = after ? lines.value.indexOf(after) + 1 : 0
    lines.value = [...lines.value.slice(0, at), line, ...lines.value.slice(at)]
    newest.value = line
    foldOthers(line)
    return line
  }

  /** The line that the view brings into sight. */
  const newest = shallowRef<Line>()

  function bringUp(line: Line): void {
    line.folded = false
    newest.value = line
    triggerRef(newest)
  }

  function foldOthers(line: Line): void {
    if (spec.fold) for (const other of lines.value) if (other !== line) other.folded = true
  }

  async function remove(line: Line): Promise<void> {
    if (host.readOnly || busy.value) return
    cursor.leave()
    if (await ask({ text: spec.shape === 'grid' ? '是否删除该款?' : '是否删除该项?' })) drop([line])
  }

  /** Lines that the server has, or may have, stay hidden until the next save takes them from it. */
  function drop(dropped: readonly Line[]): void {
    cursor.leave()
    for (const line of dropped) line.deleted = true
    lines.value = lines.value.filter(stillNeeded)
  }

  const orderOf = perCustomer<OrderLink>()

  /** Each line gets the order that it had with the chosen customer, or none. */
  function changeOrders(change: CustomerChange): void {
    cursor.leave()
    for (const line of withoutDeleted(lines.value)) line.order = orderOf(line, change, line.order) ?? noOrder()
  }

  /**
   * An update leaves an empty key out, and the server would keep that of the former order. So a line that has lost its
   * order is deleted and sent as a new one.
   */
  function renewUntied(): void {
    const isUntied = ({ deleted, linked, order }: Line) =>
      !deleted && (['formKey', 'lineKey'] as const).some((key) => linked[key] && !order[key])
    if (!lines.value.some(isUntied)) return
    lines.value = lines.value.flatMap((line) => (isUntied(line) ? [renew(line), line] : line))
  }

  async function fillAll(line: Line): Promise<void> {
    if (host.readOnly || busy.value) return
    cursor.leave()
    const number = await askNumberForAll()
    if (number !== undefined) line.cells.fill(number)
  }

  /** Asks for price, stock and sale type after a style or an order was chosen. */
  function askAll(line: Line): void {
    void askPrices([line])
    void askStock(line)
    host.beforeSave(askSaleType(line))
  }

  /** Only the newest question of a line counts. */
  const newestStock = new WeakMap<Line, Promise<Row[] | undefined>>()

  async function askStock(line: Line): Promise<void> {
    if (!spec.stock || !settings.showBillModelStorage) return
    const { style } = line
    const answer = quietly(host.stock(style.key))
    newestStock.set(line, answer)
    const rows = await answer
    if (rows && newestStock.get(line) === answer) line.stock = stockOf(spec, style, rows)
  }

  /** Goods have moved, or the bill has another warehouse, so no stock is shown until the answers come. */
  function askAllStock(): void {
    for (const line of lines.value) line.stock = []
    void inTurns(lines.value, askStock)
  }

  async function askSaleType(line: Line): Promise<void> {
    if (!spec.details?.includes('saleType')) return
    const { style, values } = line
    const { saleType } = values
    const name = await inTime(Promise.resolve(host.saleType?.(style.key)))
    // A sale type that was chosen meanwhile stays.
    if (name && line.style === style && values.saleType === saleType && !host.saved) values.saleType = name
  }

  function write({ values, names }: Line, field: LineField, text: string, name?: string): void {
    values[field] = text
    names[field] = name
  }

  // Nobody can type into a folded line.
  const hidden = () => cursor.target.value?.line.folded
  watch(hidden, (isHidden) => isHidden && cursor.leave(), { flush: 'sync' })

  const fold = (line: Line) => void (line.folded = !line.folded)

  function foldAll(): void {
    const folded = !allFolded()
    for (const line of lines.value) line.folded = folded
  }

  const allFolded = () => withoutDeleted(lines.value).every((line) => line.folded)

  return {
    ...{ spec, host, lines, cursor, busy, newest, counted, quantity, money, summary },
    ...{ add, importLines, replace, chooseOrder, remove, drop, fillAll, write, fold, foldAll, allFolded },
    ...{ askPrices, pricesAreThere, askStock, askAllStock, bringUp },
    startsFolded: () => Boolean(spec.fold) && settings.isBillDetailsFold,
    ...{ changeOrders, renewUntied },
    colours: namesFrom(host.colours),
    saleTypes: namesFrom(host.saleTypes),
    grades: namesFrom(host.grades),
  }
}

const namesFrom = (load?: () => Promise<Row[]>) => choices(async () => (await load?.())?.map(namedOf))

/** For figures that a line can do without. If they don't come, the line stays as it is. */
const quietly = <Answer>(answer: Promise<Answer> | undefined) => Promise.resolve(answer).catch(() => undefined)
