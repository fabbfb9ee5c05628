/*
 * Declares the editor for materials, which in some editions are the goods themselves: kind 105
 * where goodsIn gives 'material', and 100 elsewhere. That one kind goes to the list, the check
 * before saving and the FKind column, so the three agree. The shared article parts supply the
 * code, the photos, the remark and the step after a save.
 */
import type { Asker } from '@/api/comm'
import { loadMaterialAttributes } from '@/api/records'
import { isNotRefused, need, needCode, needNumbers } from '@/editor/checks'
import { editorScreen } from '@/editor/editorScreen'
import { text } from '@/editor/fields/texts'
import { toggle, yesOrNo } from '@/editor/fields/toggle'
import { copyingPage } from '@/editor/pages'
import type { Declaration } from '@/editor/types'
import { edition, goodsIn } from '@/store/login'
import * as common from './records/articles'
import { materials } from './records/lists'

const name = text({ ...common.nameLine, longest: 30 })
const mnemonic = text({ ...common.mnemonicLine, half: true })
const bySupplier = toggle({
  label: '供应商核算',
  from: 'FSupplierControl',
  words: yesOrNo,
  blank: true,
  keptForNext: true,
})
/**
 * The stock limits are shown, checked and saved together with the reference prices, but the log
 * takes its prices from common.referencePrices alone.
 */
const figures = { ...common.referencePrices, ...common.amounts({ FMaxStock: '库存上限', FMinStock: '库存下限' }) }
const status = toggle(common.statusLine)

/**
 * Given as a function, so the edition is read when the function is called and not when the module
 * loads.
 */
export default editorScreen(() => {
  const word = [2211, 2212, 2221].includes(edition()) ? '货品' : '材料'
  return { page: copyingPage, title: { new: `新建${word}`, stored: `${word}详情`, modifying: '编辑材料' }, declare }
})

async function declare(asker: Asker): Promise<Declaration> {
  const isGoods = goodsIn(edition()) === 'material'
  const kind = isGoods ? 105 : 100
  // Goods ask with 67, except in edition 2212, where they ask with 59 as materials do.
  const lists = await loadMaterialAttributes(isGoods && edition() !== 2212 ? 67 : 59, asker)
  // Called without options, so the kinds, the year and the season may stay empty; the unit is
  // still required.
  const { unit, bigKind, smallKind, year, season } = common.attributeFields(lists)
  return {
    ...common.article,
    name,
    sections: [
      { fields: [common.code, name, common.photos] },
      { fields: [unit, mnemonic, bigKind, smallKind, year, season] },
      { fields: [bySupplier, ...Object.values(figures), status, common.remark] },
    ],
    // An empty answer gives undefined instead of a record with an undefined row.
    async load(key, asker) {
      const [row] = await common.loadArticle('RawMaterialInfoEdit.Sql', key, asker)
      return row && { row }
    },
    list: materials(kind),
    checks: [
      needCode('请输入货号'),
      need(name, '请输入货名'),
      need(unit, '请选择单位'),
      needNumbers(Object.values(figures)),
    ],
    isFree: isNotRefused('RawMaterialSaveCheck.Sql', { $rep_Kind$: kind }, 'exec'),
    columns: {
      ...common.articleColumns,
      FName: name,
      FUnit: unit,
      FCode00: mnemonic,
      FKind: String(kind),
      FSupplierControl: bySupplier,
      ...figures,
      FClosed: status,
      FBKindKey: { whenSet: bigKind },
      FSKindKey: { whenSet: smallKind },
      FYearKey: { whenSet: year },
      FSeasonKey: { whenSet: season },
    },
    // The operation log has materials under the module number of goods.
    log: { module: 11010901, heading: '【材料】', prices: Object.values(common.referencePrices) },
    another: '材料',
  }
}
