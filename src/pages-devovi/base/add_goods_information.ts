/*
 * Declares the editor for goods, stored with FKind 101. It builds on the shared article parts and
 * adds prices, sex, brand, designer, colours and sizes. declare loads the attribute lists first,
 * because the choices are made from them. The chosen small kind decides which sizes are offered,
 * and colours and sizes are saved together as variant rows.
 */
import type { Asker } from '@/api/comm'
import { loadAttributes } from '@/api/records'
import { isNotRefused, need, needCode, needNumbers, needTick } from '@/editor/checks'
import { asText } from '@/editor/columns'
import { editorScreen } from '@/editor/editorScreen'
import { choice, optionsOf } from '@/editor/fields/choices'
import { text } from '@/editor/fields/texts'
import { toggle } from '@/editor/fields/toggle'
import { copyingPage } from '@/editor/pages'
import type { Declaration } from '@/editor/types'
import * as common from './records/articles'
import { styles } from './records/lists'
import { coloursOf, loadVariants, offerSizes, sizesOf, variantRows } from './records/variants'

const name = text(common.nameLine)
const mnemonic = text(common.mnemonicLine)
const status = toggle({ ...common.statusLine, required: true })

/**
 * Keyed by column, so the object can be spread into the columns while its values serve the
 * section, the number check and the log. A price added here reaches all four, and the order of the
 * keys is the order of the fields in the section.
 */
const prices = {
  ...common.referencePrices,
  ...common.amounts({
    FPrice20: '物料成本',
    FPrice02: '吊牌价',
    FPrice10: '自产工价',
    FPrice03: '打包价',
    FPrice04: '加工工价',
    FSalePrice02: '批发价',
    FDiscount02: '批发折扣',
    FSalePrice01: '零售价',
    FSalePrice03: '促销价',
    FSalePrice04: '一口价',
  }),
}

/**
 * The spread makes a new page object, so confirmsNew applies to this screen and leaves copyingPage
 * as it is.
 */
export default editorScreen({
  page: { ...copyingPage, confirmsNew: true },
  title: { new: '新建货品', stored: '货品详情' },
  declare,
})

async function declare(asker: Asker): Promise<Declaration> {
  const lists = await loadAttributes(asker)
  const { unit, bigKind, smallKind, year, season } = common.attributeFields(lists, {
    required: true,
    // sizes is declared further down and itself needs smallKind. The arrow function reads it only
    // when a small kind is chosen, after the const has been set; reading it directly here would
    // throw.
    onSmallKindChosen: (form, kind) => offerSizes(form, sizes, kind),
  })
  // The options are keyed by FTypeIndex because the record holds the sex by its index.
  const sexes = optionsOf(lists.SexList, 'FTypeIndex')
  const sex = choice({
    label: '性别',
    half: true,
    from: { key: 'FSexTypeIndex', name: 'FSexTypeCaption' },
    options: sexes,
  })
  const brand = common.attribute('品牌', 'FBrand', lists.BrandList)
  const designer = common.attribute('设计师', 'FDesignMan', lists.DesignerList)
  const colours = coloursOf(lists.ColorList)
  const sizes = sizesOf(smallKind)
  return {
    ...common.article,
    name,
    sections: [
      { fields: [common.code, name, common.photos] },
      { fields: [unit, sex, mnemonic, bigKind, smallKind, year, season, brand, designer] },
      { fields: [...Object.values(prices), status, common.remark] },
      { fields: [colours, sizes] },
    ],
    // Both reads need only the key, so they run together. The inner lists holds the variants and
    // hides the attribute lists of the outer scope.
    async load(key, asker) {
      const [[row], lists] = await Promise.all([
        common.loadArticle('MaterialInfoEdit.Sql', key, asker),
        loadVariants(key, colours, sizes, asker),
      ])
      // An empty answer leaves row undefined, and load then gives undefined even if variants were
      // found.
      return row && { row, lists }
    },
    list: styles,
    checks: [
      needCode('请输入货号'),
      need(name, '请输入货名'),
      need(unit, '请输入单位'),
      need(bigKind, '请选择大类'),
      need(smallKind, '请选择小类'),
      need(year, '请选择年份'),
      need(season, '请选择季节'),
      needNumbers(Object.values(prices)),
      needTick(colours, '请至少选择一个颜色'),
      needTick(sizes, '请至少选择一个尺码'),
    ],
    isFree: isNotRefused('MaterialSaveCheck.Sql'),
    columns: {
      ...common.articleColumns,
      FName: name,
      FUnit: unit,
      FSexTypeIndex: asText(sex),
      FCode00: mnemonic,
      FKind: '101',
      FBKindKey: bigKind,
      FSKindKey: smallKind,
      FYearKey: year,
      FSeasonKey: season,
      ...prices,
      FClosed: status,
      FBrandKey: { whenSet: brand },
      FDesignManKey: { whenSet: designer },
    },
    details: [variantRows(colours, sizes)],
    log: { module: 11010901, heading: '【货品】', prices: Object.values(prices) },
    another: '货品',
  }
}
