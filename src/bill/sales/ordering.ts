import { need } from '../header/fields'
import type { Goods } from '../goods'
import type { Bill, BillDeclaration, Extras, Field } from '../types'
import { orderClosing } from './closing'
import { settledMoney } from './money'
import { sales, salesChecks, salesHeader, salesStore } from './sales'

/** Only a note on the screen: orders have no place for it. */
const shop: Field = { id: 'shop', label: '门店', as: 'decimal', more: true }

const delivery: Field = {
  id: 'delivery',
  label: '交货日期',
  as: 'date',
  free: true,
  more: true,
  column: 'FDeliveryDate',
}

/** What customer orders share in both editions. */
export function ordering(balanceKind?: string) {
  const common = sales({
    customerName: 'FClientName',
    tracer: { column: 'Ftracer', from: 'FTracer' },
    balanceKind,
  })
  const money = settledMoney()
  const store = salesStore({
    column: 'FDepotKey',
    from: 'FDepotKey',
    names: { name: 'FStoreName', code: 'FStoreCode' },
    standard: { type: 'store', stem: 'FDepot', withCode: true },
  })
  const { phone, contact, tracer, handler, address, otherMoney, oddMoney } = common.fields

  const extras = (bill: Bill): Extras => {
    const own = common.extras(bill)
    const { settlement } = money.extras(bill)
    const closing = orderClosing(bill)
    return {
      ...own,
      ...closing,
      settlement,
      begun: (why) => (own.begun?.(why), closing.begun?.(why)),
      values: () => {
        const received = String(money.amount())
        const { name, code } = bill.data.parties.store!
        return { FDepotName: name, FDepotCode: code, FText04: '', FYSMoney: received, FYS2Money: received }
      },
    }
  }

  const goods = {
    price: ['GetOrderMaterialWithPrice.Sql'],
    priceFor: 'customer',
    needs: [need('customer', '请先选择客户')],
  } satisfies Partial<Goods>

  const more = [phone, contact, shop, money.total, tracer, otherMoney(true), handler, oddMoney, delivery, address]

  const declaration = {
    header: salesHeader(common.fields, store, more),
    checks: salesChecks,
    table: 'sal_order',
    columns:
      'FFormKey FCode FFormDate FOrganKey FDepotKey FDepotName FDepotCode FRemark FKind FTotalNum FTotalMoney' +
      ' Ftracer FLinkMan FTel FDeliveryAddr FOddMoney FOtherMoney FText04 FDeliveryDate FUpbuilderKey FUpbuilder' +
      ' FUpbuildTime FYSMoney FYS2Money __type FHandlerKey',
    load: ['CustomerOrder_MainEdit.Sql'],
    extras,
    print: (bill) => ({ ...common.printed(bill), PayMoney: money.amount() }),
    share: {
      title: '您收到一张订货单',
      summary: ({ data }, company) => `${data.parties.customer!.name}，您好，本订货单来自${company}!`,
    },
  } satisfies Partial<BillDeclaration>

  return { declaration, goods }
}
