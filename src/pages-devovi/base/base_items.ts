/*
 * Declares the list for one dictionary of itemKinds, with the same kind going to the source, the
 * editor route and the delete.
 */
import { query } from '@/api/comm'
import { keyAndUser } from '@/picker/deletion'
import { list } from '@/picker/list'
import { digits } from '@/utils/sql'
import { itemKinds } from './records/kinds'
import { items } from './records/lists'

export default list(({ param }) => {
  // The kind is sent to the delete without quotes, so it goes through digits first; everything
  // below uses that result.
  const $rep_Kind$ = digits(param('kind'))
  const { title, module } = itemKinds.get($rep_Kind$) ?? {}
  const editor = `/pages-devovi/base/add_base_items?kind=${$rep_Kind$}` as const
  return {
    title,
    module,
    source: items($rep_Kind$),
    live: true,
    fuzzy: 'many',
    selectAll: true,
    create: { route: editor },
    edit: { route: editor, key: 'key' },
    remove: {
      question: '是否确认删除该项？',
      run: (row) =>
        query('BaseItemDelete.Sql', 'IPHONE_Comm', { ...keyAndUser(row), $rep_Kind$ }, { callerTellsRefusal: true }),
    },
  }
})
