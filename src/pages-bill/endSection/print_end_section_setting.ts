/*
 * Names the header fields that can be printed on end-section bills.
 */
import { printSettings } from '@/printing/settings/printSettings'
import { printKind } from '@/store/printKinds'

export default printSettings({
  // Whatever isn't 'receipt', an unknown kind included, is labelled 出库仓库.
  fields: (kind) => ({
    store: printKind(kind)?.finishing === 'receipt' ? '入库仓库' : '出库仓库',
    wdcj: '尾段车间',
    FFormDate: '单据日期',
    PrintTime: '打印时间',
    code: '单据编号',
    makeUser: '制单员',
    remark: '整单备注',
    sumNum: '合计总数',
  }),
})
