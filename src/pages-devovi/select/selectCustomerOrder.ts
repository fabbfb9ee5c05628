import { list } from '@/picker/list'
import { orderAnswer } from '@/picker/order'
import { named } from '@/picker/texts'
import { quoted } from '@/utils/sql'

export default list((route) => ({
  source: {
    file: 'GetRunningOrganOrderList.sql',
    type: 'IPHONE_Bill',
    params: { $rep_OrganKey$: quoted(route.param('customer')), $rep_Kind$: 1000 },
    search: [],
    whole: true,
  },
  uncounted: true,
  mode: 'marked',
  keepsTicks: true,
  needed: '请选择订单',
  row: (line) => ({
    title: `客户: ${named(line.FClientName, line.FClientCode)}`,
    facts: [
      { '订单编号: ': line.FSOFormCode },
      { '订单日期: ': line.FSOFormDate },
      { '款号: ': named(line.FMaterialCode, line.FMaterialName) },
      { '剩余数量: ': line.FNum, '单价: ': line.FSalePrice02 },
      { '业务员: ': line.FSalesMan, '金额: ': line.FMoney },
    ],
  }),
  answer: orderAnswer(route, { formKey: 'FSOFormKey', code: 'FSOFormCode' }),
}))
