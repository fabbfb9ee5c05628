import { systemParam } from '@/store/common'
import { need } from '../header/fields'
import type { Goods } from '../goods'
import type { LineHost } from '../goods/types'
import type { Bill, BillDeclaration, Extras, Field } from '../types'
import { withinOrders, withinPrices } from './auditChecks'
import { settledMoney } from './money'
import { saleTypes } from './saleTypes'
import { sales, salesChecks, salesHeader, salesStore } from './sales'

const fax: Field = { id: 'fax', label: '传真', as: 'text', more: true, column: 'FFax' }

/** What shipments and customer returns share in both editions; a return turns the goods and the money round. */
export function shipping(isReturn: boolean, fills?: Parameters<typeof sales>[0]['fills']) {
  const [from, to] = isReturn ? ['FOrgan2', 'FOrgan1'] : ['FOrgan1', 'FOrgan2']
  const common = sales({
    customerName: 'FKHName',
    customer: ['FOrganKey', `${to}Key`],
    tracer: { column: 'Ftrman', from: 'ftrman' },
    fills,
  })
  const money = settledMoney(isReturn)
  const store = salesStore({
    column: `${from}Key`,
    from: `${from}Key`,
    names: { name: 'FCKName' },
    standard: { type: 'store', stem: from },
  })
  const { phone, contact, tracer, handler, address, otherMoney, oddMoney } = common.fields

  const extras = (bill: Bill): Extras => {
    const own = common.extras(bill)
    const settled = money.extras(bill)
    return {
      ...own,
      ...settled,
      begun: (why) => (own.begun?.(why), settled.begun?.(why)),
      values: () => ({ [isReturn ? 'FPayMoney' : 'FRecvMoney']: String(money.amount()) }),
      mayAudit: () => mayAudit(bill),
    }
  }

  async function mayAudit(bill: Bill): Promise<boolean> {
    if (isReturn) return systemParam(82011, 0) !== 1 || withinPrices(bill, 'lowest')
    if (systemParam(82007, 1) === 0 && !(await withinOrders(bill))) return false
    return systemParam(82008, 0) !== 1 || withinPrices(bill, 'highest')
  }

  const goods = {
    price: [isReturn ? 'GetSaleRetMaterialWithPrice.Sql' : 'GetSaleMaterialWithPrice.Sql'],
    priceFor: 'customer',
    priceOfOrder: !isReturn,
    stockIn: 'store',
    needs: [need('customer', '请先选择客户'), need('store', '请先选择仓库')],
  } satisfies Partial<Goods>

  /** Where shipments must follow orders, their goods come from orders alone. */
  const host = (bill: Bill): Partial<LineHost> => ({
    ...(!isReturn && saleTypes(bill)),
    mayPick: isReturn || systemParam(82006, 1) === 0,
  })

  const greeting = (name: string, company: string) =>
    isReturn ? `${name}，您好，本返货单将返到${company}!` : `${name}，您好，本发货单来自${company}!`

  const more = [fax, money.total, phone, money.account, contact, otherMoney(), tracer, oddMoney, handler, address]

  const declaration = {
    header: salesHeader(common.fields, store, more),
    checks: salesChecks,
    table: 'sto_Stock',
    load: ['CustomerSale_MainEdit.Sql'],
    onEveryLine: { [`${from}Key`]: 'store' },
    addedMoney: ['otherMoney', 'oddMoney'],
    extras,
    print: (bill) => ({ ...common.printed(bill), PayMoney: money.amount() }),
    share: {
      title: isReturn ? '您的返货已被接收：' : '您收到一张发货单：',
      summary: ({ data }, company) => greeting(data.parties.customer!.name, company),
    },
  } satisfies Partial<BillDeclaration>

  return { declaration, goods, host, accounts: money.accounts }
}
