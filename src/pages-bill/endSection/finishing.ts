import { queryPage } from '@/api/comm'
import type { Goods } from '@/bill/goods'
import type { LineHost } from '@/bill/goods/types'
import { author, billNumber, kindNumber } from '@/bill/header/columns'
import { date, need, number, party, pickParty, remark, state } from '@/bill/header/fields'
import { storeField, storesOfGoods } from '@/bill/header/stores'
import { quantity } from '@/bill/header/totals'
import type { BillKind } from '@/bill/kinds'
import type { BillDeclaration } from '@/bill/types'
import { hasGrids, isRepair, sharedFilesOf, storeLabel } from './kinds'

const workshop = party({
  id: 'workshop',
  label: '尾段车间',
  hint: '请选择',
  picker: { route: '/pages-bill/endSection/select_workshop', event: 'wdcjData' },
  from: { key: 'FBackPathKey', name: 'FBackPathName' },
  standard: { type: 'wdcj', stem: 'FOrgan' },
  printedAs: 'wdcj',
})

/** A repair's lines name who does it, and the grade of the goods. */
const repairing: Partial<LineHost> = {
  pickGroup: () => pickParty({ route: '/pages-devovi/base/base_btype?kind=SCZX', event: 'sczxEndSection' }),
  async grades() {
    const params = { $rep_index$: 1004, $rep_condi$: ' and 1=1' }
    const { rows } = await queryPage('Click_SysTypeIndex.Sql', 'IPHONE_COMM', { index: 0, size: 1000 }, params)
    return rows
  },
}

/** Goods come from the finishing workshop into a warehouse, or go back to it for repair; quantities only. */
export function endSection(kind: BillKind) {
  const stem = isRepair(kind) ? 'FOrgan1' : 'FOrgan2'
  const store = storeField({
    picker: storesOfGoods,
    label: storeLabel(kind),
    wide: true,
    hint: hasGrids(kind) ? '请选择' : '请输入',
    from: { key: 'FStoreKey', name: 'FStoreName' },
    standard: { type: 'wdstore', stem },
  })

  const declaration = {
    header: [store, state, workshop, { ...number, label: '单据编号' }, quantity, date, remark],
    totals: [quantity],
    load: { file: `${sharedFilesOf(kind)}_MainEdit.Sql`, statusKey: 'FKey' },
    table: 'mak_Stock',
    columns: {
      FCode: billNumber,
      FFormDate: date,
      FOrganKey: workshop,
      FRemark: { neverNull: remark },
      FKind: kindNumber,
      FTotalNum: quantity,
      // Bills with grids and bills with rows share their kinds and this table.
      FTypeIndex: hasGrids(kind) ? '1' : '2',
      ...author(''),
      [`${stem}Key`]: store,
    },
    checks: [need(store, '请选择仓库'), need(workshop, '请选择尾段车间')],
    share: 'unsupported',
  } satisfies Partial<BillDeclaration>

  // In a repair's row FOrgan1Key is its repair group, so the warehouse stands in the header alone.
  const namesStore = hasGrids(kind) || !isRepair(kind)
  const goods = {
    onEveryLine: { FOrganKey: workshop, ...(namesStore && { [`${stem}Key`]: store }) },
    needs: [need(store, '请先选择仓库')],
    picker: '/pages-bill/endSection/select_model',
    more: () => (isRepair(kind) ? repairing : {}),
  } satisfies Partial<Goods>

  return { declaration, goods }
}
