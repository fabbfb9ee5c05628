/*
 * Lists the shipped lines of the route's customer, so that one can be picked as the source of
 * another bill.
 */
import { list } from '@/picker/list'
import { orderPicker } from '@/picker/order'
import { named } from '@/picker/texts'
import { formatDate } from '@/utils/dates'
import { digits, quoted } from '@/utils/sql'

/**
 * The shared order picker is told which columns hold the key and code of the source bill. The kind
 * is reduced to digits and made a number, as it goes into the query without quotes.
 */
export default list((route) => ({
  ...orderPicker(route, { formKey: 'FSourceFormKey', code: 'FSourceFormCode' }),
  source: {
    file: 'GetRunningOrganSaleList.sql',
    type: 'IPHONE_Bill',
    params: { $rep_OrganKey$: quoted(route.param('customer')), $rep_Kind$: Number(digits(route.param('kind'))) },
    search: [],
    whole: true,
  },
  uncounted: true,
  row: (line) => ({
    title: `客户: ${named(line.FClientName, line.FClientCode)}`,
    facts: [
      { '发货单号: ': line.FSourceFormCode },
      { '发货日期: ': formatDate(line.FFormDate) },
      { '款号: ': named(line.FMaterialCode, line.FMaterialName) },
      { '发货数量: ': named(line.FNum, line.FUnit), '单价金额: ': line.FSalePrice02 },
      { '折扣: ': line.FDiscount02, '退货价: ': line.FPrice03 },
    ],
  }),
}))
