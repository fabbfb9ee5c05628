/*
 * Names the printable fields of an expense; 整单备注 belongs to the whole bill, 项目备注 to one item.
 */
import { printSettings } from '@/printing/settings/printSettings'

export default printSettings({
  fields: () => ({
    FClientName: '往来单位',
    FFormDate: '单据日期',
    PrintTime: '打印时间',
    code: '单据编号',
    payAccount: '付款账户',
    remark: '整单备注',
    serial: '序号',
    FItemName: '项目',
    FItemType: '性质',
    FMoney: '金额',
    FRemark: '项目备注',
    sumMoney: '合计金额',
  }),
})
