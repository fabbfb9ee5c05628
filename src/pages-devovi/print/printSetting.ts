/*
 * Labels the printable fields of a goods bill, with more of them for sales.
 */
import { printSettings } from '@/printing/settings/printSettings'
import { printKind } from '@/store/printKinds'

export default printSettings({
  sorting: true,
  fields(kind) {
    // A kind without an entry or without a partner counts as a sale: its party is 客户, and the
    // contact, payment and arrears fields join in.
    const partner = printKind(kind)?.partner
    const sold = !partner
    return {
      FClientName: partner ?? '客户',
      store: '仓库',
      FFormDate: '单据日期',
      PrintTime: '打印时间',
      code: '单据编号',
      ...(sold && { FTracer: '业务员' }),
      makeUser: '制单员',
      ...(sold && { FLinkMan: '联系人', FTel: '联系方式', FDeliveryAddr: '送货地址' }),
      remark: '整单备注',
      sumNum: '合计销售',
      sumMoney: '合计总额',
      AllMoney: '整单金额',
      ...(sold && {
        OtherMoney: '其他金额',
        PayMoney: '收款金额',
        PayUser: '收款账号',
        NowArrears: '本期欠款',
        LastArrears: '上期欠款',
        FinalArrears: '期末欠款',
      }),
    }
  },
})
