/*
 * Labels the printable fields of a cloth bill, with ten numbered columns, FNum01 to FNum10,
 * between the width and the unit.
 */
import { clothTotals } from '@/printing/settings/fields'
import { printSettings } from '@/printing/settings/printSettings'

export default printSettings({
  // The kind decides the first label alone: FHD3 and THD3 face a customer, other kinds a supplier.
  fields: (kind) => ({
    FClientName: ['FHD3', 'THD3'].includes(kind) ? '客户' : '供应商',
    FStore: '仓库',
    FFormDate: '单据日期',
    PrintTime: '打印时间',
    code: '单据编号',
    FTracer: '采购员',
    FDeliveryAddr: '送货地址',
    serial: '序号',
    modelCode: '货品编号',
    modelName: '货品名称',
    colorName: '颜色',
    Fspec: '幅宽',
    FNum01: '<1>',
    FNum02: '<2>',
    FNum03: '<3>',
    FNum04: '<4>',
    FNum05: '<5>',
    FNum06: '<6>',
    FNum07: '<7>',
    FNum08: '<8>',
    FNum09: '<9>',
    FNum10: '<10>',
    FMUnit: '单位#',
    FPrice: '单价#',
    FNum: '数量#',
    FMoney: '金额',
    ...clothTotals,
  }),
})
