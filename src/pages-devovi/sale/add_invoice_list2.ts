/*
 * Builds the entry screen for shipments and returns that have rows instead of a size grid. The
 * goods part is handed a lines function of its own, which asks for two lists and lays prices and
 * order links from the second over the rows of the first. A shipment imports from orders, a return
 * from shipments.
 */
import { query, type Asker } from '@/api/comm'
import { entryScreen } from '@/bill/entryScreen'
import { goods } from '@/bill/goods'
import type { Reading } from '@/bill/goods/types'
import { billKinds } from '@/bill/kinds'
import { tablePage } from '@/bill/patterns'
import { address, addressOfCustomer } from '@/bill/sales/address'
import { rowImport, type ImportSource } from '@/bill/sales/imports'
import { shipping } from '@/bill/sales/shipping'
import type { Bill } from '@/bill/types'
import { sameKey } from '@/saving/records'
import { withColumns, type Row } from '@/utils/rows'
import { quoted } from '@/utils/sql'
import { returnRows, shipmentRows } from './lines'

const orders: ImportSource = {
  picker: '/pages-devovi/select/selectOrder',
  kind: '1003',
  rest: { file: 'CustomerSaleBillFromOrder.sql', params: { $rep_kind$: '1003' } },
}
const shipments: ImportSource = {
  picker: '/pages-devovi/select/selectCustomerInvoice',
  kind: '3923',
  rest: { file: 'CustomerSaleBillFromSale.sql', params: { $rep_kind$: '3923' } },
}

/** Shipments and returns with one row for each style. */
export default entryScreen([billKinds.shipment2, billKinds.customerReturn2], (kind) => {
  const isReturn = kind === billKinds.customerReturn2
  const { declaration, columns, ...common } = shipping(isReturn)

  /** Prices and the order of each line stand in a second list. */
  async function lines(bill: Bill, formKey: string, why: Reading, asker: Asker = { signal: bill.signal }) {
    // The form key goes in as a quoted literal, while the master key of the second query is the
    // bare word NULL.
    const keys = { $rep_kind$: kind.kind, $rep_key$: quoted(formKey) }
    // Both lists are asked for at once. If either query fails, the whole reading fails with it
    // instead of giving rows without their details.
    const [rows, details] = await Promise.all([
      query('CustomerSale_KhListEdit.Sql', 'IPHONE_Bill', keys, asker),
      query('CustomerSale_DetailEdit.Sql', 'IPHONE_Bill', { ...keys, $rep_MasterKey$: 'NULL' }, asker),
    ])
    return rows.map((row) => {
      // A row without a match leaves detail undefined, so more stays empty and nothing is laid
      // over the row.
      const detail = details.find((one) => sameKey(one.FKey, row.FKey))
      const more: Row = {}
      // Only undefined is passed over; null, 0 and an empty text count as values. A detail with
      // FDiscount 0 and no FOriginalPrice gives more = { FDiscount: 0 }.
      for (const column of ['FDiscount', 'FOriginalPrice', 'FSOFormKey', 'FSoFormCode', 'FTempText01']) {
        const value = detail?.[column]
        // A copy keeps the sale type that the line itself brings.
        if (value !== undefined && !(why === 'copy' && column === 'FTempText01')) more[column] = value
      }
      return withColumns(row, more)
    })
  }

  return {
    ...declaration,
    page: { ...tablePage, params: [...tablePage.params, 82007, 82008, 82011] },
    columns: { ...columns.first, ...columns.way, ...columns.details, ...columns.settled },
    lines: goods({
      ...common.goods,
      spec: isReturn ? returnRows : shipmentRows,
      lines: { file: 'CustomerSale_KhListEdit.Sql' },
      tables: { rows: 'sto_StockList' },
      more: (bill) => ({
        ...common.host(bill),
        ...rowImport(bill, isReturn ? shipments : orders),
        // Binds the bill and hands on the other arguments as they come. It stands last so that no
        // lines from the host or the import can replace it.
        lines: (...asked) => lines(bill, ...asked),
      }),
    }),
    saves: ['header', 'state', 'rows', 'log', 'settlement'],
    extras: [addressOfCustomer([address]), common.auditChecks],
  }
})
