/*
 * Picks one warehouse; a new one is made in the shared form, opened with kind CK.
 */
import { list } from '@/picker/list'
import { byCodeAndName } from '@/picker/source'

export default list({
  source: { file: 'Store.sql', sort: byCodeAndName('仓库') },
  label: '仓库',
  mode: 'one',
  create: { route: '/pages-devovi/base/add_base_btype?kind=CK', whilePicking: true },
})
