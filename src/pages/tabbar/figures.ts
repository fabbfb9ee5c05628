/*
 * Holds the desktop's figures and loads them from four files side by side. Each file has its own
 * loader made by `newest`, so the failure of one leaves the others' results in place. `load` runs
 * them all and sets `failed`; `loadGoods` runs the goods' loader alone, which is the same one, so
 * both kinds of call share one order of replies.
 */
import { ref, shallowRef } from 'vue'
import { query } from '@/api/comm'
import { globalData } from '@/store/login'
import { toNumber } from '@/utils/numbers'
import type { Row } from '@/utils/rows'

interface Goods {
  code: string
  name: string
  number: number
}
export interface Customer {
  name: string
  money: number
}

const everything = { $rep_condi$: ' and 1=1' }
const best = (rows: Row[]) => rows.slice(0, 5)

/** The figures of the desktop; earlier ones stay until new ones have come. */
export function useFigures() {
  const totals = shallowRef<Row>()
  const goods = shallowRef<Goods[]>()
  const customers = shallowRef<Customer[]>()
  const failed = ref(false)

  const loadGoods = newest('Material2SaleTop10.sql', (rows) => {
    goods.value = best(rows).map(({ FCode, FName, FNum }) => ({
      code: String(FCode ?? ''),
      name: String(FName ?? ''),
      number: Math.max(0, toNumber(FNum)),
    }))
  })

  const loads = [
    newest('GetCrop.sql', ([company]) => company && (globalData.company = company), everything),
    newest('DeskTopTodayTotalRep.sql', ([row]) => (totals.value = row ?? {}), everything),
    loadGoods,
    newest('OrganSaleTop10.sql', (rows) => {
      customers.value = best(rows).map(({ FOrganName, FTotalMoney }) => ({
        name: String(FOrganName ?? ''),
        money: toNumber(FTotalMoney),
      }))
    }),
  ]

  let newestLoad = 0
  /** Gives whether all have come. */
  async function load(): Promise<boolean> {
    const mine = ++newestLoad
    const ends = await Promise.allSettled(loads.map((one) => one()))
    const haveCome = ends.every(({ status }) => status === 'fulfilled')
    // An older load that ends late must not overwrite the verdict of a newer one.
    if (mine === newestLoad) failed.value = !haveCome
    return haveCome
  }

  return { totals, goods, customers, failed, load, loadGoods: () => void loadGoods().catch(() => {}) }
}

export type Figures = ReturnType<typeof useFigures>

/** Loads one file; a reply is dropped once that of a newer load has come. */
function newest(file: string, take: (rows: Row[]) => void, params?: Record<string, string>) {
  let [asked, taken] = [0, 0]
  return async () => {
    const mine = ++asked
    const rows = await query(file, 'IPHONE_Comm', params)
    // Say loads 1 and 2 are under way. If reply 2 comes first, `taken` is 2 and reply 1 is
    // dropped; if load 2 fails, `taken` stays 0 and reply 1 is still used.
    if (mine < taken) return
    taken = mine
    take(rows)
  }
}
