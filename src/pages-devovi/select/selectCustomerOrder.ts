/*
 * Lists the open order lines of the route's customer, with the quantity that remains of each.
 */
import { list } from '@/picker/list'
import { orderPicker } from '@/picker/order'
import { named } from '@/picker/texts'
import { formatDate } from '@/utils/dates'
import { quoted } from '@/utils/sql'

/**
 * Works like the picker of shipped lines, but key and code come from the FSO columns and the kind
 * is fixed at 1000 instead of read from the route.
 */
export default list((route) => ({
  ...orderPicker(route, { formKey: 'FSOFormKey', code: 'FSOFormCode' }),
  source: {
    file: 'GetRunningOrganOrderList.sql',
    type: 'IPHONE_Bill',
    params: { $rep_OrganKey$: quoted(route.param('customer')), $rep_Kind$: 1000 },
    search: [],
    whole: true,
  },
  uncounted: true,
  row: (line) => ({
    title: `客户: ${named(line.FClientName, line.FClientCode)}`,
    facts: [
      { '订单编号: ': line.FSOFormCode },
      { '订单日期: ': formatDate(line.FSOFormDate) },
      { '款号: ': named(line.FMaterialCode, line.FMaterialName) },
      { '剩余数量: ': line.FNum, '单价: ': line.FSalePrice02 },
      { '业务员: ': line.FSalesMan, '金额: ': line.FMoney },
    ],
  }),
}))
