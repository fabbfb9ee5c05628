/*
 * Lists the goods received from factories and those returned to them through one declaration,
 * which is given the kind of bill. The kind decides the title and the pair of queries, while
 * filters, sorting, totals and card are shared. Both pairs therefore have to answer with the
 * columns named here, such as FTotalNum and FFormDate.
 */
import { billKinds } from '@/bill/kinds'
import { billList } from '@/bill/list'
import { moment, stateByCode } from '@/report/cells'
import { approval, billNumber, dates, stores, styles, termApart } from '@/report/filters'
import { billTitle, receiptKinds } from './wording'

const receipts = { rows: 'OutSourceRecGoods_ListRep.sql', totals: 'OutSourceRecGoods_ListSum.sql' }
const returns = { rows: 'OutSourceRetrnGoods_ListRep.Sql', totals: 'OutSourceRetrnGoods_ListSum.Sql' }

/**
 * The return is recognised by identity with the entry in `billKinds`, and the other kind falls to
 * the receipts. Both kinds come from `receiptKinds`.
 */
export default billList(receiptKinds, (kind) => ({
  title: billTitle(kind),
  source: { ...(kind === billKinds.goodsReturn ? returns : receipts), type: 'IPHONE_Bill' },
  filters: [
    billNumber(),
    stores(),
    stores('FOrganName', { label: '加工厂', params: { kind: 'WX' } }),
    approval(),
    dates(undefined, { start: '00:00:01' }),
    termApart('$rep_MaterialCode$', styles('b_kh.FCode')),
  ],
  bar: [['状态'], ['单号', '款号'], ['加工厂', '仓库'], ['日期']],
  sort: {
    fields: { 单号: 'FCode', 加工厂: 'FOrganName', 仓库: 'FStoreName', 单据日期: 'FFormDate' },
    initial: 'FFormDate DESC',
  },
  reloadOnShow: true,
  totals: [
    { label: '合计总数:', field: 'FTotalNum' },
    { label: '合计总额:', field: 'FTotalMoney' },
  ],
  card: {
    title: { '加工厂: ': 'FOrganName' },
    lines: [
      { '单号:': 'FCode', '单据状态:': stateByCode },
      { '仓库:': 'FStoreName' },
      { '总数量:': 'FTotalNum', '总金额:': 'FTotalMoney' },
      { '收货员:': 'FTRMan' },
      { '单据日期:': moment('FFormDate') },
      { '审核时间:': moment('FApproveTime') },
      { '制单人:': 'FUpbuilder' },
      { '制单时间:': moment('FUpbuildTime') },
      { '备注:': 'FRemark' },
    ],
  },
}))
