/*
 * Gives the print settings one fixed set of labels for bills whose other party is a processing
 * factory.
 */
import { printSettings } from '@/printing/settings/printSettings'

export default printSettings({
  fields: () => ({
    FClientName: '加工厂',
    store: '仓库',
    FFormDate: '单据日期',
    PrintTime: '打印时间',
    code: '单据编号',
    FTracer: '业务员',
    makeUser: '制单员',
    remark: '整单备注',
    sumNum: '合计销售',
    sumMoney: '合计总额',
    AllMoney: '整单金额',
  }),
})
