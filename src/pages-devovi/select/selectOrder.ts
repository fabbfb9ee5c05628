/*
 * Picks a customer order, narrowed by the customer and kind of the route and searched by its
 * number.
 */
import { list } from '@/picker/list'
import { orderPicker } from '@/picker/order'
import { named } from '@/picker/texts'
import { eq } from '@/utils/sql'

export default list((route) => ({
  ...orderPicker(route, { formKey: 'FFormKey', code: 'FOrderCode' }),
  source: {
    file: 'CustomerOrderList.sql',
    terms: ['1=1', eq('FOrganKey', route.param('customer')), eq('Fkind', route.param('kind'))],
    search: ['FOrderCode'],
    sort: null,
  },
  hint: '单号/款号',
  // The title joins order number and customer, and the facts show the style and the prepaid sums
  // of this order and in total.
  row: ({ FOrderCode, FOrganName, MaterialName, MaterialCode, FYSFNum, FZYSMoney }) => ({
    title: `订单编号: ${named(FOrderCode, FOrganName)}`,
    facts: [{ '款号: ': named(MaterialName, MaterialCode) }, { '本订单预数: ': FYSFNum, '总预收: ': FZYSMoney }],
  }),
}))
