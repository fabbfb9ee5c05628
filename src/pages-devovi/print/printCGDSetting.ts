/*
 * Labels the printable fields of a cloth bill for the print settings, worded for a sale or for a
 * purchase as the kind demands.
 */
import { clothTotals } from '@/printing/settings/fields'
import { printSettings } from '@/printing/settings/printSettings'

export default printSettings({
  fields(kind) {
    // Only KHDD3 counts as sold. Spreading false adds nothing, so other kinds have no phone,
    // delivery address or supplier field.
    const sold = kind === 'KHDD3'
    return {
      FClientName: sold ? '客户' : '供应商',
      FFormDate: '单据日期',
      PrintTime: '打印时间',
      code: '单据编号',
      FTracer: sold ? '业务员' : '采购员',
      ...(sold && { FTel: '电话', FDeliveryAddr: '送货地址' }),
      remark: '整单备注',
      serial: '序号',
      modelCode: '货品编号',
      modelName: '货品名称',
      colorName: '颜色',
      colorCode: '色号',
      Fspec: '幅宽',
      ...(sold && { supplier: '供应商' }),
      FPieceNum: '匹数',
      FNum: '数量',
      FuseUnit: '单位',
      FPrice: '单价',
      FMoney: '金额',
      FRemark: '备注',
      ...clothTotals,
    }
  },
})
