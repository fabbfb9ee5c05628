/*
 * Names the fields that the print settings offer, each with its label.
 */
import { printSettings } from '@/printing/settings/printSettings'

export default printSettings({
  fields: () => ({
    store: '仓库',
    FFormDate: '单据日期',
    PrintTime: '打印时间',
    code: '单据编号',
    makeUser: '制单员',
    remark: '整单备注',
    sumNum: '合计总数',
    sumMoney: '合计总额',
  }),
})
