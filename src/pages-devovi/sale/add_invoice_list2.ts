import { query } from '@/api/comm'
import { entryScreen } from '@/bill/entryScreen'
import { goods } from '@/bill/goods'
import { billKinds } from '@/bill/kinds'
import { returnRows, shipmentRows } from '@/bill/goods/columns'
import { rowImport, type ImportSource } from '@/bill/sales/imports'
import { shipping } from '@/bill/sales/shipping'
import { quoted } from '@/utils/sql'

const orders: ImportSource = {
  picker: '/pages-devovi/select/selectOrder',
  kind: '1003',
  rest: ['CustomerSaleBillFromOrder.sql', { $rep_kind$: '1003' }],
}
const shipments: ImportSource = {
  picker: '/pages-devovi/select/selectCustomerInvoice',
  kind: '3923',
  rest: ['CustomerSaleBillFromSale.sql', { $rep_kind$: '3923' }],
}

/** Shipments and returns with one row for each style. */
export default entryScreen([billKinds.shipment2, billKinds.customerReturn2], (kind) => {
  const isReturn = kind === billKinds.customerReturn2
  const common = shipping(isReturn, ['address'])

  /** Prices and the order of each line stand in a second list. */
  async function lines(formKey: string) {
    const keys = { $rep_kind$: kind.kind, $rep_key$: quoted(formKey) }
    const [rows, details] = await Promise.all([
      query('CustomerSale_KhListEdit.Sql', 'IPHONE_Bill', keys),
      query('CustomerSale_DetailEdit.Sql', 'IPHONE_Bill', { ...keys, $rep_MasterKey$: 'NULL' }),
    ])
    return rows.map((row) => {
      const detail = details.find(({ FKey }) => FKey === row.FKey)
      if (!detail) return row
      const { FTempText01, FDiscount, FOriginalPrice, FSOFormKey, FSoFormCode } = detail
      return { ...row, FTempText01, FDiscount, FOriginalPrice, FSOFormKey, FSoFormCode }
    })
  }

  return {
    ...common.declaration,
    params: [82007, 82008, 82011],
    columns:
      'FFormKey FCode FFormDate FOrganKey FOrgan1Key FOrgan2Key FRemark FKind FTotalNum FTotalMoney FLinkMan FTel FFax' +
      ' Ftrman FDeliveryAddr FOtherMoney FOddMoney FUpbuilderKey FUpbuilder FUpbuildTime __type FHandlerKey' +
      ' FRecvAccKey FRecvMoney FPayMoney',
    lines: goods({
      spec: isReturn ? returnRows : shipmentRows,
      lines: ['CustomerSale_KhListEdit.Sql'],
      ...common.goods,
      more: (bill) => ({
        ...common.host(bill),
        ...rowImport(bill, isReturn ? shipments : orders),
        lines,
      }),
    }),
    tables: { rows: 'sto_StockList' },
    saves: ['header', 'state', 'rows', 'log', 'settlement'],
  }
})
