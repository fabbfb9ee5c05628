import { lineAnswer } from '@/picker/lineAnswer'
import { list } from '@/picker/list'
import { byCodeAndName } from '@/picker/source'

/** With a parameter `key`, the supplier is for one line of the opener's list of that name. */
export default list((route) => ({
  source: { file: 'Supplier.sql', sort: byCodeAndName('供应商') },
  label: '供应商',
  mode: 'one',
  create: { route: '/pages-devovi/base/add_base_btype?kind=GYS', whilePicking: true },
  answer: route.param('key')
    ? lineAnswer(route, ({ FKey, FName }) => ({ supplierKey: FKey, supplierName: FName }))
    : undefined,
}))
