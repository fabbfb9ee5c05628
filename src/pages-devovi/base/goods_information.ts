/*
 * Declares the list of goods on top of goodsList, which is given the file for the sums. The
 * properties after the spread add to those of goodsList or replace them, so the spread has to stay
 * first.
 */
import { envelopeOf, upCommData } from '@/api/comm'
import { keyParam } from '@/picker/deletion'
import { copies, goodsList, goodsText, marketValue, visibleCosts } from '@/picker/goods'
import { list } from '@/picker/list'
import { styles } from './records/lists'

const editor = '/pages-devovi/base/add_goods_information'

export default list(() => ({
  ...goodsList('MaterialInfoDetailSum.sql'),
  title: '货品信息',
  module: 11010901,
  source: {
    ...styles,
    sort: {
      货号: 'FMaterialCode',
      货名: 'FMaterialName',
      年份: 'FYearName',
      季节: 'FSeasonName',
      小类: 'FSKindName',
      大类: 'FBKindName',
      品牌: 'FBrandName',
    },
  },
  mode: 'browse',
  create: { route: editor },
  edit: { route: editor, key: 'formKey', text: '查看详情' },
  remove: {
    question: '是否确认删除此货品？',
    run: (row) =>
      upCommData(envelopeOf({ file: 'MaterialDelete.Sql', type: 'IPHONE_Comm', rep_params: keyParam(row) })),
  },
  copy: copies('货号', '货名'),
  // The order of the keys is the order of the facts handed to goodsText. visibleCosts and
  // marketValue are spread in last, so what they return decides which cost and value lines follow
  // the stock.
  row: (row) =>
    goodsText('货品:', row, {
      '性别:': row.FSexTypeCaption,
      '品牌:': row.FBrandName,
      '大类:': row.FBKindName,
      '小类:': row.FSKindName,
      '年份:': row.FYearName,
      '季节:': row.FSeasonName,
      '吊牌价:': row.FPrice02,
      '打包价:': row.FPrice03,
      '批零价:': row.FSalePrice01,
      '批发价:': row.FSalePrice02,
      '单位:': row.FUnit,
      '即时库存:': row.FNum,
      ...visibleCosts({ '成本价:': row.FCostPrice, '成本金额:': row.FCostMoney }),
      ...marketValue(row.FSaleMoney),
    }),
}))
