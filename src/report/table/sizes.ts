import { query } from '@/api/comm'
import { toast } from '@/components/dialogs'
import { useSystemSetting } from '@/store/systemSetting'
import type { ReportColumn, SizeList } from '../types'

/** The sizes in use: one column for each, and the lists that the server wants back with its queries. */
export interface Sizes {
  columns: ReportColumn[]
  lists: Record<SizeList, string>
}

export const everySizeList: readonly SizeList[] = ['$rep_SizeList$', '$rep_TotalSizeList$', '$rep_SumSizeList$']

const prefix = 'FSIZE_'
const noSize = `${prefix}无`

export const isSize = ({ field }: ReportColumn) => field.startsWith(prefix)

export async function loadSizes(showNone = useSystemSetting().sizeShowNull, signal?: AbortSignal): Promise<Sizes> {
  // The file closes the condition with a quote of its own.
  const [lists] = await query('GetInUseSizeListInfo.Sql', 'IPHONE_Comm', { $rep_Condi$: " 1=1'" }, { signal })
  const text = (name: string) => String(lists?.[name] ?? '')
  const fields = text('FSizeList').split(',').filter(Boolean)
  if (!fields.length) {
    toast('没有使用中的尺码')
    throw new Error('no sizes in use')
  }
  return {
    columns: fields
      .filter((field) => field !== noSize || showNone)
      .map((field) => ({ field, label: field.slice(prefix.length), as: 'number', total: true })),
    lists: {
      $rep_SizeList$: text('FSizeList'),
      $rep_TotalSizeList$: text('FTotalSizeList'),
      $rep_SumSizeList$: text('FSumSizeList'),
    },
  }
}
