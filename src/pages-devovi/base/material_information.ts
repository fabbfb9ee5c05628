/*
 * Declares the list of materials, with kind 105 where the edition has its goods as materials and
 * 100 elsewhere. Two route parameters steer it: select switches from browsing to picking one, and
 * current decides whether a pick is turned into the fields of a line.
 */
import { runChange } from '@/api/comm'
import { keyParam } from '@/picker/deletion'
import { copies, goodsList, goodsText, marketValue } from '@/picker/goods'
import { lineAnswer } from '@/picker/lineAnswer'
import { list } from '@/picker/list'
import { edition, goodsIn } from '@/store/login'
import { flagIn, type Row } from '@/utils/rows'
import { materials } from './records/lists'

const editor = '/pages-devovi/base/add_material_information'

/**
 * FMUnit wins, and FUnit steps in when it is empty or missing: with FMUnit '' and FUnit '米', both
 * FuseUnit and FMUnit become 米.
 */
function lineFields(row: Row): Row {
  const unit = row.FMUnit || row.FUnit
  return {
    modelKey: row.FKey,
    modelCode: row.FMaterialCode,
    modelName: row.FMaterialName,
    FuseUnit: unit,
    FMUnit: unit,
  }
}

/** Opened to look after the materials, or to choose one for a line of a bill. */
export default list((route) => {
  const isGoods = goodsIn(edition()) === 'material'
  // True for digits only: '0' and '12' name a line, while an empty text, '-1' or '2a' do not, and
  // the answer is then undefined.
  const namesLine = /^\d+$/.test(route.param('current'))
  return {
    ...goodsList('RawMaterialInfoDetailSum.sql'),
    title: isGoods ? '货品信息' : '材料信息',
    module: 18010101,
    source: {
      ...materials(isGoods ? 105 : 100),
      sort: { 货号: 'FMaterialCode', 货名: 'FMaterialName', 小类: 'FSKindName', 大类: 'FBKindName' },
    },
    mode: route.param('select') === 'true' ? 'one' : 'browse',
    create: { route: editor, whilePicking: true },
    edit: { route: editor, key: 'formKey', text: '查看详情' },
    remove: {
      question: '是否确认删除此材料信息？',
      run: (row) => runChange('RawMaterialDelete.Sql', 'IPHONE_Comm', keyParam(row)),
    },
    copy: copies('材料编号', '材料名称'),
    row: (row) =>
      goodsText('材料:', row, {
        '大类:': row.FBKindName,
        '小类:': row.FSKindName,
        '单位:': row.FUnit,
        '即时库存:': row.FNum,
        '参考进价:': row.FRefPrice01,
        '参考售价:': row.FRefPrice02,
        '库存上限:': row.FMaxStock,
        '库存下限:': row.FMinStock,
        '供应商控制:': flagIn(row, 'FSupplierControl') ? '是' : '否',
        ...marketValue(row.FSaleMoney),
      }),
    answer: namesLine ? lineAnswer(route, lineFields) : () => undefined,
  }
})
