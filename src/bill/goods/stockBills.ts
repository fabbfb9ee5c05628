import { author, billNumber, kindNumber } from '../header/columns'
import { date, party, remark } from '../header/fields'
import { money, quantity } from '../header/totals'
import { tablePage } from '../patterns'
import type { BillDeclaration, BillPage } from '../types'
import type { Goods } from '.'

/** What the bills share that take goods into or out of a warehouse without a customer. */

export const stockPage: BillPage = { ...tablePage, newIsAdded: true }

/** The header record of such a bill with prices; what its kind alone has stands between date and remark. */
export const pricedStock = (own: BillDeclaration['columns']) =>
  ({
    totals: [quantity, money],
    table: 'sto_stock',
    columns: {
      FCode: billNumber,
      FFormDate: date,
      ...own,
      FRemark: remark,
      FKind: kindNumber,
      FTotalNum: quantity,
      FTotalMoney: money,
      ...author(''),
    },
    share: 'unsupported',
  }) satisfies Partial<BillDeclaration>

export const supplier = party({
  id: 'supplier',
  label: '供应商',
  wide: true,
  picker: { route: '/pages-devovi/base/suppiler', event: 'supplierData' },
  from: { key: 'FOrganKey', name: 'FSupplierName' },
  standard: { type: 'supplier', stem: 'FOrgan' },
  printedAs: 'FClientName',
})

/** Where their grids stand, but for the file of the cells. */
export const stockGrids = {
  lines: { file: 'Customer_StockList_KH.Sql' },
  sizes: { file: 'Customer_SmDetailEdit.Sql' },
  tables: { cells: 'sto_stockList', styles: 'sto_StockList_KH', sizes: 'com_SMInputList' },
} satisfies Partial<Goods>
