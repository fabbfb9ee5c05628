/*
 * Covers the colours and sizes of a style, from the options on offer to the stored rows. Colours
 * are offered from rows that the caller has, sizes from a query that depends on the small kind.
 * `loadVariants` reads the ticks stored for both in one query, and `variantRows` writes both to
 * one table, where `FKind` tells them apart.
 */
import { query, type Asker } from '@/api/comm'
import { unlessGivenUp } from '@/components/dialogs'
import { recordKey } from '@/editor/columns'
import { tickedRows } from '@/editor/details'
import { optionsOf, type ChoiceField, type Option } from '@/editor/fields/choices'
import { offerOptions, ticks, type Tick, type TickField } from '@/editor/fields/ticks'
import type { Field, Form } from '@/editor/types'
import { listsIn, type Row } from '@/utils/rows'
import { quoted } from '@/utils/sql'
import { loadArticle } from './articles'

// The colours and sizes in which a style is made.

const list = { required: true, all: true, from: { item: 'FKey', rowKey: 'FMasterKey', locked: 'FUseFlag' } } as const

/**
 * Without a small kind nothing is asked and no size is offered.
 */
async function readSizes(smallKind: unknown, asker: Asker): Promise<Option[]> {
  const params = { $rep_SKindKey$: quoted(smallKind) }
  return smallKind ? optionsOf(await query('GetSizeListOfSmallKind.Sql', 'IPHONE_Comm', params, asker)) : []
}

export const coloursOf = (rows?: Row[]) => ticks({ ...list, label: '颜色', options: optionsOf(rows) })

export const sizesOf = (smallKind: ChoiceField) =>
  ticks({
    ...list,
    label: '尺码',
    after: { field: smallKind, text: '请先选择小类' },
    options: (row, asker) => readSizes(row.FSKindKey, asker),
  })

export const offerSizes = async (form: Form, sizes: TickField, smallKind: Option) =>
  offerOptions(form, sizes, await unlessGivenUp('加载中...', (signal) => readSizes(smallKind.key, { signal })))

/**
 * The map is keyed by the field objects themselves, so an equal copy of a field wouldn't find its
 * rows. A list that is missing in the reply counts as empty.
 */
export async function loadVariants(key: string, colours: TickField, sizes: TickField, asker: Asker) {
  const [row = {}] = await loadArticle('GetSelAndUseColorSize.Sql', key, asker)
  const stored = listsIn(row, 'SelUseColorSizeList')
  return new Map<Field, Row[]>([
    [colours, stored.SelColorList ?? []],
    [sizes, stored.SelSizeList ?? []],
  ])
}

/**
 * Takes the kind first and gives the function that makes a row of one tick. A locked tick keeps
 * its mark in `FisNoUsing`.
 */
const columnsOf = (FKind: string) => (tick: Tick) => ({
  FMasterKey: recordKey,
  FItemKey: tick.key,
  FKind,
  FIsDeleted: '0',
  FisNoUsing: tick.locked ? '1' : '0',
  FClosed: '0',
})

export const variantRows = (colours: TickField, sizes: TickField) =>
  tickedRows({
    table: 'Bas_RList',
    sorted: false,
    lists: [
      { field: colours, columns: columnsOf('102') },
      { field: sizes, columns: columnsOf('103') },
    ],
  })
