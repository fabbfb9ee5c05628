/*
 * Edits the kinds of organisation that need little more than a code and a name, with warehouses as
 * the largest case. The route's kind picks an entry of `organKinds`, and `typeLists` builds the
 * tick lists that it needs. Those same lists then shape the sections, the checks, the saved detail
 * rows and the loading of a stored record. A save writes the organisation, its binding, the stock
 * settings of a warehouse and a row for each type.
 */
import { getCommData, rowsOf, type Asker, type Result } from '@/api/comm'
import { alert } from '@/components/dialogs'
import { need, needCode, needTick } from '@/editor/checks'
import { recordKey } from '@/editor/columns'
import { singleRow, tickedRows } from '@/editor/details'
import { editorScreen } from '@/editor/editorScreen'
import { text } from '@/editor/fields/texts'
import { ticks, type DeclaredTicks, type Tick, type TickField } from '@/editor/fields/ticks'
import { toggle, wordFor, yesOrNo } from '@/editor/fields/toggle'
import { storedValueOf, valueOf } from '@/editor/form'
import { shortPage } from '@/editor/pages'
import type { Declaration, Detail, Form, RecordColumns, StoredRecord, Trait } from '@/editor/types'
import { edition } from '@/store/login'
import { withColumns } from '@/utils/rows'
import { quoted } from '@/utils/sql'
import { organKinds, type OrganKind } from './records/kinds'
import { organs } from './records/lists'
import { binding, isFreeAmong, loadBinding, loadCatalogues } from './records/organs'
import { codeLine, name } from './records/short'

const code = text(codeLine)
/**
 * Shown and saved for warehouses only, like `negative`. Both keep their value when the user goes
 * on to another new record.
 */
const shop = toggle({ label: '独立门店', from: 'FIsIndependentStore', words: yesOrNo, keptForNext: true })
const negative = toggle({
  label: '负库存',
  from: 'FAllowNegative',
  words: { on: '支持', off: '不支持' },
  keptForNext: true,
})

/**
 * The second table of a warehouse: one row, found by FDepotKey and tied to the organisation
 * through FMasterkey.
 */
const depot: Detail = {
  ...singleRow({
    table: 'bas_Depot',
    from: 'FDepotKey',
    columns: { FMasterkey: recordKey, FAllowNegative: negative, FIsDeleted: 0 },
  }),
  sorted: false,
}

/**
 * Puts the stored and the present setting into words for the log, so that a change reads as 不支持 to
 * 支持.
 */
const negativeStock = (form: Form): Trait => ({
  label: negative.label,
  old: wordFor(negative, storedValueOf(form, negative)),
  now: wordFor(negative, valueOf(form, negative)),
})

/**
 * A kind that `organKinds` does not know gives undefined instead of a screen.
 */
export default editorScreen((kind) => {
  const organKind = organKinds.get(kind)
  return organKind && { page: shortPage, title: organKind.title, declare: (asker) => declare(kind, organKind, asker) }
})

async function declare(kind: string, organKind: OrganKind, asker: Asker): Promise<Declaration> {
  // Kinds without a log module of their own are logged under their module.
  const { title, module, logModule = module } = organKind
  const isStore = kind === 'CK'
  // Awaited before anything is declared, because the number of lists decides how many sections,
  // checks and details there are.
  const lists = await typeLists(organKind, isStore, asker)
  return {
    code,
    name,
    sections: [
      { fields: isStore ? [code, name, shop, negative] : [code, name] },
      ...lists.map(({ field }) => ({ fields: [field] })),
    ],
    // Has to get the very lists whose fields stand in the sections, since the stored rows are
    // filed under those field objects.
    load: (key, asker) => load(key, organKind, lists, asker),
    list: organs(kind),
    checks: [
      needCode('请输入编号'),
      need(name, '请输入名称'),
      ...lists.map(({ field }) => needTick(field, `${field.label}至少选择一项`, alert)),
    ],
    isFree: isFreeAmong(kind),
    table: 'bas_Organ',
    columns: {
      FCode: code,
      FName: name,
      FLvlCode: `${organKind.level}001`,
      FKind: 10,
      FIsDeleted: 0,
      ...(isStore && { FIsIndependentStore: shop }),
    },
    details: [binding(organKind.binding), ...(isStore ? [depot] : []), ...lists.map(typeRows)],
    log: { module: logModule, heading: `【${title}】 `, traits: (form) => (isStore ? [negativeStock(form)] : []) },
    another: `新${title}`,
  }
}

/**
 * A tick list together with the number of the catalogue that its options come from. The number is
 * also saved with each row as FType.
 */
interface TypeList {
  catalogue: number
  field: TickField
}

async function typeLists({ title, catalogue }: OrganKind, isStore: boolean, asker: Asker): Promise<TypeList[]> {
  // A kind without a catalogue has no tick lists, and the catalogues are not asked for.
  if (!catalogue) return []
  const typesIn = await loadCatalogues(asker)
  const list = (label: string, catalogue: number, more?: Partial<DeclaredTicks>) => ({
    catalogue,
    field: ticks({
      label,
      required: true,
      options: typesIn(catalogue),
      from: { item: 'FIndex', rowKey: 'FKey' },
      ...more,
    }),
  })
  // Other kinds have one list, named after their title; the three lists below belong to
  // warehouses.
  if (!isStore) return [list(`${title}类型`, catalogue)]
  // These editions have only one type of warehouse.
  const onlyType = [2152, 2153].includes(edition()) && { fixed: true, preset: 10103 }
  // In other editions `onlyType` is false, and spreading it adds nothing. Only the first list is
  // kept for the next record.
  return [list('仓库类型', catalogue, { keptForNext: true, ...onlyType }), list('仓库品级', 102), list('仓库性质', 108)]
}

function typeRows({ catalogue, field }: TypeList): Detail {
  // A row to be deleted is sent with nothing but its key.
  const columns = ({ key, ticked }: Tick): RecordColumns =>
    ticked ? { FMasterKey: recordKey, FType: String(catalogue), FIndex: String(key) } : {}
  // All lists save into the same table, and FType tells their rows apart: a tick in list 102 is
  // stored with FType "102".
  return tickedRows({ table: 'com_Details', sorted: true, lists: [{ field, columns }] })
}

/**
 * Gives the stored record with its ticked rows, or undefined when the key finds no organisation.
 */
async function load(
  key: string,
  organKind: OrganKind,
  lists: TypeList[],
  asker: Asker,
): Promise<StoredRecord | undefined> {
  // The id names the part of the reply in which the rows of this query come back.
  const entry = (id: string, file: string) => ({
    id,
    sql: { file, type: 'IPHONE_Comm', rep_params: { $rep_Key$: quoted(key) } },
  })
  const list = [entry('main', 'OrganInfoMainEdit.sql'), entry('main2', 'OrganInfoComDetailEdit.sql')]
  // Both queries travel in one request, and the binding is fetched beside it. A failure of either
  // one fails the load.
  const [reply, bound] = await Promise.all([
    getCommData({ response: 'json', list }, asker),
    loadBinding(organKind.binding, key, asker),
  ])
  const [row] = rowsOf(reply)
  // `rowsOf` is handed a reply with a `main` part, so the second result is passed under that name.
  const types = rowsOf({ main: reply.main2 as Result })
  // FType is saved as text, so it is turned into a number before it is compared with the
  // catalogue.
  const typesIn = (catalogue: number) => types.filter((row) => Number(row.FType) === catalogue)
  // The rows of all lists arrive mixed and are parted here: one with FType "108" goes to the field
  // of catalogue 108. A list without stored rows gets an empty array.
  return (
    row && {
      row: withColumns(row, bound),
      lists: new Map(lists.map(({ field, catalogue }) => [field, typesIn(catalogue)])),
    }
  )
}
