import { entryScreen } from '@/bill/entryScreen'
import { goods } from '@/bill/goods'
import { billKinds } from '@/bill/kinds'
import { returnGrid, shipmentGrid } from '@/bill/goods/columns'
import { changeLog } from '@/bill/sales/changeLog'
import { gridImport, type ImportSource } from '@/bill/sales/imports'
import { shipping } from '@/bill/sales/shipping'

const orders: ImportSource = {
  picker: '/pages-devovi/select/selectCustomerOrder',
  kind: '1000',
  rest: ['GetOneOrderResiduDetail.sql'],
}
const shipments: ImportSource = {
  picker: '/pages-devovi/select/selectCustomerInvoice',
  kind: '1003',
  rest: ['GetOneSaleResiduDetail.Sql'],
}

/** Goods shipped to a customer, or taken back from him: a grid of colours and sizes for each style. */
export default entryScreen([billKinds.shipment, billKinds.customerReturn], (kind) => {
  const isReturn = kind === billKinds.customerReturn
  const common = shipping(isReturn)

  return {
    ...common.declaration,
    extras(bill) {
      const extras = common.declaration.extras(bill)
      const log = changeLog(bill, common.accounts())
      const refresh = () => {
        if (bill.data.mode === 'saved') log.remember()
        extras.refresh?.()
      }
      return { ...extras, refresh, log: log.entries }
    },
    params: [82006, 82007, 82008, 82011],
    columns:
      'FFormKey FCode FFormDate FOrganKey FRemark FKind FTotalNum FTotalMoney FLinkMan FTel FFax Ftrman' +
      ' FDeliveryAddr FOtherMoney FOddMoney FUpbuilderKey FUpbuilder FUpbuildTime __type FHandlerKey FRecvAccKey' +
      ' FOrgan1Key FOrgan2Key FRecvMoney FPayMoney',
    lines: goods({
      spec: isReturn ? returnGrid : shipmentGrid,
      lines: ['CustomerSale_KhListEdit.Sql', { $rep_kind$: kind.kind }],
      cells: ['CustomerSale_DetailEdit.Sql', { $rep_kind$: kind.kind }],
      sizes: ['Customer_SmDetailEdit.Sql', { $rep_kind$: kind.kind }],
      mend: 'UpdateSzieColorSaleBillMasterKey.Sql',
      ...common.goods,
      more: (bill) => ({
        ...common.host(bill),
        ...gridImport(bill, isReturn ? shipments : orders),
      }),
    }),
    tables: { cells: 'sto_StockList', styles: 'sto_StockList_KH', sizes: 'com_SMInputList' },
    saves: ['header', 'state', 'cells', 'styles', 'sizes', 'settlement', 'log'],
    emptyText: '业务和财务至少输入一条',
    settlementSuffices: true,
    capitalKey: true,
  }
})
