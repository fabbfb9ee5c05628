import { query, type Params } from '@/api/comm'
import { toast } from '@/components/dialogs'
import { useSystemSetting } from '@/store/systemSetting'
import type { Column } from '../types'

/** The sizes in use: one column for each, and the lists that the server wants back with its queries. */
export interface SizeLists {
  columns: Column[]
  rows: Params
  totals: Params
}

const prefix = 'FSIZE_'
const noSize = `${prefix}无`

export async function loadSizes(): Promise<SizeLists> {
  // The file closes the condition with a quote of its own.
  const [lists] = await query('GetInUseSizeListInfo.Sql', 'IPHONE_Comm', { $rep_Condi$: " 1=1'" })
  const text = (name: string) => String(lists?.[name] ?? '')
  const fields = text('FSizeList').split(',').filter(Boolean)
  if (!fields.length) {
    toast('没有使用中的尺码')
    throw new Error('no sizes in use')
  }
  const sizes = { $rep_SizeList$: text('FSizeList'), $rep_TotalSizeList$: text('FTotalSizeList') }
  const showNone = useSystemSetting().sizeShowNull
  return {
    columns: fields
      .filter((field) => field !== noSize || showNone)
      .map((field) => ({ field, label: field.slice(prefix.length), as: 'number', total: true })),
    rows: sizes,
    totals: { ...sizes, $rep_SumSizeList$: text('FSumSizeList') },
  }
}
