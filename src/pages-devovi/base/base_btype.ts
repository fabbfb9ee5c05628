/*
 * Declares the list for one of the organKinds, with the kind from the route deciding its title,
 * source, editor and delete.
 */
import { runChange } from '@/api/comm'
import { keyAndUser } from '@/picker/deletion'
import { list } from '@/picker/list'
import { quoted } from '@/utils/sql'
import { organKinds } from './records/kinds'
import { organs } from './records/lists'

export default list(({ param }) => {
  const kind = param('kind')
  // An unknown kind leaves title and module undefined instead of throwing.
  const { title, module } = organKinds.get(kind) ?? {}
  // The kind is text, so it is encoded for the route here and quoted for the SQL below.
  const editor = `/pages-devovi/base/add_base_btype?kind=${encodeURIComponent(kind)}` as const
  return {
    title,
    module,
    source: organs(kind),
    live: true,
    fuzzy: 'many',
    selectAll: true,
    create: { route: editor, whilePicking: true },
    edit: { route: editor, key: 'key' },
    remove: {
      question: '是否确认删除该项？',
      run: (row) =>
        runChange('OrganInfoDelete.Sql', 'IPHONE_Comm', { ...keyAndUser(row), $rep_OrganKind$: quoted(kind) }),
    },
  }
})
