/*
 * Lays out five menu sections whose entries lead to the pages for basic records. Many entries go
 * through two helpers that put a kind into the route's query, so that one page serves several
 * lists; the others name a page of their own. The sections are built once, when the module loads,
 * and only one label is left to be worked out later, from the edition.
 */
import { links, view, type Section } from './entries'

/**
 * The kind picks the list on a shared page: 51 gives `/pages-devovi/base/base_items?kind=51`.
 */
const items = (label: string, module: number, kind: number, icon: string) =>
  view(label, module, `/pages-devovi/base/base_items?kind=${kind}`, icon)

/**
 * Here the kind is a text, as in `?kind=CK`. It goes into the route unescaped, so it must hold no
 * sign that has a meaning in a query.
 */
const organs = (label: string, module: number, kind: string, icon: string) =>
  view(label, module, `/pages-devovi/base/base_btype?kind=${kind}`, icon)

/**
 * The second entry of `Materials` has a function as its label: editions 2211, 2212 and 2221 give
 * the same label as the entry before it, and any other gives '材料信息'. The two still differ in
 * module and page.
 */
export const base: Section[] = [
  {
    id: 'BaseInfo',
    title: '公共资料',
    flag: '5_1',
    plain: true,
    blocks: [
      links(
        items('尺码', 11010301, 50, 'font-o'),
        items('尺码组类别', 11010501, 60, 'apps-o'),
        items('颜色', 11010201, 51, 'brush-o'),
        view('尺码组', 11010601, '/pages-devovi/base/size_group', 'list-switch'),
        items('单位', 11011301, 52, 'balance-list-o'),
        items('年度', 11011101, 56, 'calendar-o'),
        items('季节', 11011001, 57, 'flower-o'),
        items('品牌', 11010401, 58, 'medal-o'),
      ),
    ],
  },
  {
    id: 'BaseInfo2',
    title: '公共资料2',
    flag: '5_2',
    plain: true,
    blocks: [
      links(
        items('设计师', 11041701, 101, 'user-o'),
        items('包装方式', 11040801, 72, 'gift-o'),
        items('面料', 11014701, 100, 'coupon-o'),
        items('安全等级', 11040901, 71, 'shield-o'),
      ),
    ],
  },
  {
    id: 'Materials',
    title: '货品档案',
    flag: '5_3',
    plain: true,
    blocks: [
      links(
        view('货品信息', 11010901, '/pages-devovi/base/goods_information', 'bag-o'),
        view(
          (edition) => ([2211, 2212, 2221].includes(edition) ? '货品信息' : '材料信息'),
          18010101,
          '/pages-devovi/base/material_information',
          'coupon-o',
        ),
      ),
    ],
  },
  {
    id: 'Organ',
    title: '往来单位',
    flag: '5_4',
    plain: true,
    blocks: [
      links(
        organs('部门', 11020601, 'BM', 'cluster-o'),
        organs('区域', 11020901, 'QYGL', 'location-o'),
        organs('供应商', 11020801, 'GYS', 'shop-o'),
        view('客户', 11020701, '/pages-devovi/base/customer', 'friends-o'),
        organs('仓库', 11020301, 'CK', 'wap-home-o'),
        organs('加工厂', 11020501, 'WX', 'hotel-o'),
        organs('生产中心', 11010401, 'SCZX', 'hotel-o'),
        organs('二次工艺', 11014501, 'ECGY', 'setting-o'),
      ),
    ],
  },
  {
    id: 'ItemAndBank',
    title: '项目与银行',
    flag: '5_5',
    plain: true,
    blocks: [
      links(
        items('项目', 11070201, 80, 'label-o'),
        view('银行', 11070101, '/pages-devovi/base/bank', 'gold-coin-o'),
        view('银行账户', 11070301, '/pages-devovi/base/bank_acc', 'idcard'),
      ),
    ],
  },
]
