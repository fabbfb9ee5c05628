/*
 * Declares the picker for warehouses, from which a new one can be created.
 */
import { list } from '@/picker/list'
import { byCodeAndName } from '@/picker/source'

export default list({
  title: '仓库',
  source: { file: 'Store.sql', sort: byCodeAndName('仓库') },
  create: { route: '/pages-devovi/base/add_base_btype?kind=CK', whilePicking: true },
})
