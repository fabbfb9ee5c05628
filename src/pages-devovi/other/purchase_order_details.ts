/*
 * Declares a card report of purchase order lines, found by state, bill number, supplier, material
 * and date. Nothing is computed here: the card's labels map to fields of the row or to a helper
 * that formats several, and less used details such as contact and approval stand in the folded
 * part. The totals come from a query file of their own.
 */
import { withPieces } from '@/bill/cloth/cards'
import { cardReport } from '@/report/cards'
import { material, shortMoment, stateByName } from '@/report/cells'
import { approval, billNumber, dates, materials, suppliers } from '@/report/filters'
import { byClothLine } from '@/report/sorts'
import { getAgoYear } from '@/utils/dates'

/**
 * The spread of byClothLine comes after 供应商, so an entry of that name in it would win.
 */
export default cardReport({
  title: '采购订单明细',
  module: '22026704',
  source: {
    rows: 'RawMaterialStorageOrderDetailRep.sql',
    totals: 'RawMaterialStorageOrderDetailSum.sql',
    type: 'IPHONE_BL',
  },
  filters: [
    approval(),
    billNumber(),
    suppliers('FOrganName', { exact: true }),
    materials({ column: 'FMaterialName', take: 'FName' }),
    dates(getAgoYear, { waits: true }),
  ],
  bar: [['状态'], ['单号', '材料'], ['供应商'], ['日期']],
  sort: { fields: { 供应商: 'FOrganName', ...byClothLine }, initial: 'FFormDate Desc' },
  totals: [
    { label: '总金额:', field: 'FTotalMoney' },
    { label: '总数量:', field: 'FTotalNum' },
    { label: '总匹数:', field: 'FTotalNum02' },
  ],
  card: {
    title: { '供应商: ': 'FOrganName' },
    lines: [
      { '单号:': 'FCode', '单据状态:': stateByName },
      { '单据日期:': shortMoment('FFormDate') },
      { '材料:': material, '整单备注:': 'FRemark' },
      { '颜色:': 'FColorName', '数量:': withPieces('FTotalNum', 'FTotalNum02', '') },
      { '总金额:': 'FTotalMoney', '采购员:': 'FFTracer' },
    ],
    folded: [
      { '联系人:': 'FLinkMan', '电话:': 'FTel' },
      { '收货地址:': 'FDeliveryAddr' },
      { '审核人:': 'FApprover', '制单人:': 'FUpbuilder' },
      { '审核时间:': shortMoment('FApproveTime') },
    ],
  },
})
