/*
 * Labels the printable fields of money bills: the head, the items, their sum and the arrears.
 */
import { printSettings } from '@/printing/settings/printSettings'

/** Receipts and payments, despite the name. */
export default printSettings({
  // The kind is not looked at, so one set serves all.
  fields: () => ({
    FClientName: '往来单位',
    FFormDate: '单据日期',
    PrintTime: '打印时间',
    code: '单据编号',
    FTracer: '业务员',
    remark: '整单备注',
    serial: '序号',
    FItemName: '项目',
    FItemType: '性质',
    FMoney: '金额',
    FRemark: '项目备注',
    sumMoney: '合计金额',
    NowArrears: '本期欠款',
    LastArrears: '上期欠款',
    FinalArrears: '期末欠款',
  }),
})
