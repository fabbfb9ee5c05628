import { query } from '@/api/comm'
import { keyAndUser } from '@/picker/deletion'
import { list } from '@/picker/list'
import { digits } from '@/utils/sql'

const kinds: Record<string, [title: string, module: number]> = {
  50: ['尺码', 11010301],
  51: ['颜色', 11010201],
  52: ['单位', 11011301],
  56: ['年度', 11011101],
  57: ['季节', 11011001],
  58: ['品牌', 11010401],
  60: ['尺码组类别', 11010501],
  71: ['安全等级', 11040901],
  72: ['包装方式', 11040801],
  80: ['项目', 11070201],
  100: ['面料', 11014701],
  101: ['设计师', 11041701],
}

export default list(({ param }) => {
  const $rep_Kind$ = digits(param('kind'))
  const [title, module] = kinds[$rep_Kind$] ?? []
  const editor = `/pages-devovi/base/add_base_items?kind=${$rep_Kind$}` as const
  return {
    title,
    module,
    source: { file: 'BaseItemList.sql', params: { $rep_Kind$ } },
    live: true,
    fuzzy: 'many',
    selectAll: true,
    create: { route: editor },
    edit: { route: editor, key: 'key' },
    remove: {
      question: '是否确认删除该项？',
      run: (row) => query('BaseItemDelete.Sql', 'IPHONE_Comm', { ...keyAndUser(row), $rep_Kind$ }),
    },
  }
})
