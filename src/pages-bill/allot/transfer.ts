/*
 * Holds what both transfer screens spread into their declarations: `transfer` for the bill and
 * `transferredGoods` for its lines. The two warehouse fields run through it all. The header shows
 * them, bill and lines write them to FOrgan1Key and FOrgan2Key, and the checks ask for both and
 * that they differ.
 */
import type { Goods } from '@/bill/goods'
import { pricedStock } from '@/bill/goods/stockBills'
import { date, differ, need, number, otherThan, party, remark, state } from '@/bill/header/fields'
import { money, quantity } from '@/bill/header/totals'
import type { PartyField } from '@/bill/header/types'
import type { BillDeclaration } from '@/bill/types'
import { alert } from '@/components/dialogs'

const route = '/pages-bill/endSection/select_store'
const same = '调出仓库与调入仓库不能相同'
/**
 * Given to `otherThan` in both directions, out against in and in against out, so the warehouses
 * may be chosen in either order.
 */
const refuse = () => alert(same, { confirm: '好的' })

/** The warehouse that the goods leave, and the one in which they arrive. */
export const outStore: PartyField = party({
  id: 'outStore',
  label: '调出仓库',
  wide: true,
  picker: { route, event: 'storeDataOut' },
  from: { key: 'FOutStoreKey', name: 'FOutStoreName', code: 'FOutStoreCode' },
  standard: { type: 'outstore', stem: 'FOrgan1' },
  printedAs: 'outStore',
})

/**
 * The key comes from InStoreKey, without the F that the name and code columns begin with.
 */
export const inStore: PartyField = party({
  id: 'inStore',
  label: '调入仓库',
  wide: true,
  picker: { route, event: 'storeDataIn' },
  from: { key: 'InStoreKey', name: 'FInStoreName', code: 'FInStoreCode' },
  standard: { type: 'instore', stem: 'FOrgan2' },
  printedAs: 'inStore',
})

/** What transfers share, with grids or with rows. */
export const transfer = {
  header: [
    otherThan(outStore, inStore, refuse),
    state,
    otherThan(inStore, outStore, refuse),
    number,
    quantity,
    money,
    date,
    remark,
  ],
  ...pricedStock({ FOrgan1Key: outStore, FOrgan2Key: inStore }),
  checks: [need(outStore, '请选择调出仓库'), need(inStore, '请选择调入仓库'), differ(outStore, inStore, same)],
} satisfies Partial<BillDeclaration>

/**
 * Prices are asked for the warehouse that the goods leave, so that one must be chosen first. The
 * other may still be empty here; the bill's own checks ask for it.
 */
export const transferredGoods = {
  onEveryLine: { FOrgan1Key: outStore, FOrgan2Key: inStore },
  price: { file: 'GetOrderMaterialWithPrice.Sql', for: outStore },
  needs: [need(outStore, '请先选择调出仓库')],
} satisfies Partial<Goods>
