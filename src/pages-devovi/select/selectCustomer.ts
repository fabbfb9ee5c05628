/*
 * Picks one customer, or lets the user create one while picking.
 */
import { list } from '@/picker/list'
import { byCodeAndName } from '@/picker/source'

export default list({
  source: { file: 'Customer.sql', sort: byCodeAndName('客户') },
  label: '客户',
  mode: 'one',
  create: { route: '/pages-devovi/base/add_customer', whilePicking: true },
})
