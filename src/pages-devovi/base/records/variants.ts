import { query, type Row } from '@/api/comm'
import { whileLoading } from '@/components/dialogs'
import { recordKey } from '@/editor/columns'
import { ticked } from '@/editor/details'
import { optionsOf, type Option } from '@/editor/fields/choices'
import { offer, ticks, type Tick, type TickField } from '@/editor/fields/ticks'
import type { Field, Form } from '@/editor/types'
import { quoted } from '@/utils/sql'
import { loadArticle } from './articles'

// The colours and sizes in which a style is made.

const list = { required: true, all: true, from: { item: 'FKey', rowKey: 'FMasterKey', locked: 'FUseFlag' } } as const

const sizesOf = async (smallKind: unknown) =>
  smallKind
    ? optionsOf(await query('GetSizeListOfSmallKind.Sql', 'IPHONE_Comm', { $rep_SKindKey$: quoted(smallKind) }))
    : []

export const coloursOf = (rows?: Row[]) => ticks({ ...list, label: '颜色', options: optionsOf(rows) })

export const sizes = ticks({
  ...list,
  label: '尺码',
  hint: '请先选择小类',
  options: ({ FSKindKey }) => sizesOf(FSKindKey),
})

export const offerSizes = async (form: Form, smallKind: Option) =>
  offer(form, sizes, await whileLoading('加载中...', () => sizesOf(smallKind.key)))

export async function loadVariants(key: string, colours: TickField) {
  const [row] = await loadArticle('GetSelAndUseColorSize.Sql', key)
  const stored = JSON.parse(String(row?.SelUseColorSizeList || '{}')) as { SelColorList?: Row[]; SelSizeList?: Row[] }
  return new Map<Field, Row[]>([
    [colours, stored.SelColorList ?? []],
    [sizes, stored.SelSizeList ?? []],
  ])
}

const columnsOf = (FKind: string) => (tick: Tick) => ({
  FMasterKey: recordKey,
  FItemKey: tick.key,
  FKind,
  FIsDeleted: '0',
  FisNoUsing: tick.locked ? '1' : '0',
  FClosed: '0',
})

export const variantRows = (colours: TickField) =>
  ticked({
    table: 'Bas_RList',
    sorted: false,
    lists: [
      { field: colours, columns: columnsOf('102') },
      { field: sizes, columns: columnsOf('103') },
    ],
  })
