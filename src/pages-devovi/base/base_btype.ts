import { run } from '@/api/comm'
import { keyAndUser } from '@/picker/deletion'
import { list } from '@/picker/list'
import { quoted } from '@/utils/sql'

const kinds: Record<string, [title: string, module: number]> = {
  CK: ['仓库', 11020301],
  BM: ['部门', 11020601],
  GYS: ['供应商', 11020801],
  SCZX: ['生产中心', 11010401],
  WX: ['加工厂', 11020501],
  QYGL: ['区域', 11020901],
  ECGY: ['二次工艺', 11014501],
}

export default list(({ param }) => {
  const kind = param('kind')
  const [title, module] = kinds[kind] ?? []
  const $rep_OrganKind$ = quoted(kind)
  const editor = `/pages-devovi/base/add_base_btype?kind=${encodeURIComponent(kind)}` as const
  return {
    title,
    module,
    source: { file: 'OrganInfoList.sql', params: { $rep_OrganKind$ }, search: ['FCode', 'FName'] },
    live: true,
    fuzzy: 'many',
    selectAll: true,
    create: { route: editor, whilePicking: true },
    edit: { route: editor, key: 'key' },
    remove: {
      question: '是否确认删除该项？',
      run: (row) => run('OrganInfoDelete.Sql', 'IPHONE_Comm', { ...keyAndUser(row), $rep_OrganKind$ }),
    },
  }
})
