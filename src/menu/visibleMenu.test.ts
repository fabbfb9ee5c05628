/*
 * Checks the menu rules against the real menu data instead of made-up sections. Each case changes
 * one or two properties of a permissive default viewer, runs visibleMenu, and compares a section's
 * text or an entry's route. The last two tests cover the tab names and the visibility switches.
 * Changing a label, module or route in the menu files can therefore break expectations here.
 */
import { expect, test } from 'vitest'
import { useSystemVerSetting } from '@/store/systemVerSetting'
import { base } from './base'
import type { Section } from './entries'
import { finance } from './finance'
import { sectionSwitches, tabNames } from './menus'
import { production } from './production'
import { sales } from './sales'
import { visibleMenu, type Viewer } from './visibleMenu'
import { warehouse } from './warehouse'

/**
 * flags is taken out of the change and merged last over the store's own, so a case names just the
 * flags it alters; left in the change, it would replace the whole set.
 */
const viewer = ({ flags, ...change }: Partial<Viewer>): Viewer => ({
  edition: 2262,
  hiddenSections: '',
  hiddenModules: '',
  modes: { totalShowMode: 'grid', DFTdetailsShowMode: 'grid' },
  holds: () => true,
  ...change,
  flags: { ...useSystemVerSetting().zd, ...flags },
})

/** Each section as its id, its title where one shows, and its entries; greyed ones in brackets. */
const seen = (menu: Section[], by: Viewer) =>
  visibleMenu(menu, by).map(({ id, title, blocks }) =>
    [
      id,
      title,
      ...blocks.flatMap(({ entries }) => entries.map(({ label, allowed }) => (allowed ? label : `(${label})`))),
    ]
      .filter(Boolean)
      .join(' '),
  )

/**
 * The complete section with every right held; the case with a space before SaleBill expects it,
 * because that id doesn't match.
 */
const saleBill = 'SaleBill 订发退货单据 订单 发货 退货 订单列表 发货列表 退货列表 订货明细 发货明细 退货明细'

// The hidden-module text ',12031707, 12032001' goes through Number, which ignores the space, so
// both modules count, unlike section ids. 损益 goes although it also lists 12039701, while 损益明细
// stays under 12032003. In the rights case just the open right on 12042214 is held, which leaves
// 发货列表 usable and 发货 greyed.
test.each<[string, Section[], Partial<Viewer>, string, string | undefined]>([
  [
    'an edition builds sections of its own',
    production,
    { edition: 2232 },
    'ProductReceipt',
    'ProductReceipt 生产入库单据 生产入库单 生产入库单2 生产入库列表 生产入库2列表 生产入库明细 生产入库2明细',
  ],
  ['another edition lacks them', production, { edition: 2212 }, 'ProductReceipt', undefined],
  ['an edition names an entry', base, { edition: 2211 }, 'Materials', 'Materials 货品档案 货品信息 货品信息'],
  ['a hidden section', sales, { hiddenSections: 'SaleBill2,SaleBill' }, 'SaleBill', undefined],
  ['hidden sections are compared untrimmed', sales, { hiddenSections: 'SaleBill2, SaleBill' }, 'SaleBill', saleBill],
  [
    'a hidden module removes entries that have another too',
    warehouse,
    { hiddenModules: ',12031707, 12032001' },
    'ProfitLossAllot',
    'ProfitLossAllot 期初调拨损益 期初 期初列表 期初明细 损益明细',
  ],
  [
    'what the user has no right to is greyed',
    sales,
    { holds: (modules, right) => modules.includes(12042214) && right === 1 },
    'SaleBill',
    'SaleBill 订发退货单据 (订单) (发货) (退货) (订单列表) 发货列表 (退货列表) (订货明细) (发货明细) (退货明细)',
  ],
  ['a section switched off', sales, { flags: { show_1_2: false } }, 'SaleBill', undefined],
  ['a folded section keeps its title', sales, { flags: { zd_1_2: true } }, 'SaleBill', 'SaleBill 订发退货单据'],
  [
    'a row with a switch of its own',
    sales,
    { flags: { show_1_7: false } },
    'SaleBill3',
    'SaleBill3 订单3明细 发货3明细 退货3明细',
  ],
])('%s', (_, menu, change, id, expected) => {
  // Compares the whole first word, since SaleBill is also the beginning of SaleBill2 and
  // SaleBill3. A section that is absent gives undefined.
  expect(seen(menu, viewer(change)).find((section) => section.split(' ')[0] === id)).toBe(expected)
})

test.each<[string, Section[], Partial<Viewer>, string | undefined]>([
  ['货品', sales, {}, '/pages-devovi/base/goods_information'],
  ['货品', sales, { edition: 2211 }, '/pages-devovi/base/material_information'],
  ['货品', sales, { edition: 0 }, undefined],
  ['货品库存', sales, { edition: 2241 }, '/pages/other/report_finished_product'],
  [
    '发货明细',
    sales,
    { modes: { totalShowMode: 'grid', DFTdetailsShowMode: 'card' } },
    '/pages/sale/report_customer_f_info',
  ],
  ['客户总应收', finance, {}, '/pages/finance/report_customer_total_income2'],
])('%s opens what the edition and the display mode say', (label, menu, change, route) => {
  const entries = visibleMenu(menu, viewer(change)).flatMap(({ blocks }) => blocks.flatMap((block) => block.entries))
  expect(entries.find((entry) => entry.label === label)?.to).toBe(route)
})

test('the account set names its tabs', () => {
  // Empty parts fall back to the built-in names, and the sixth part is ignored because there are
  // five tabs.
  expect(tabNames(',,,成品仓,,多余')).toEqual(['桌面', '销售', '财务', '成品仓', '仓库'])
})

test('each edition offers a switch for every section it has, and only for those', () => {
  // Index 3 is the production tab, in the order of tabs.
  const switches = (edition: number, hiddenSections = '') =>
    sectionSwitches('', { edition, hiddenSections })[3]!.rows.map(({ value, label }) => `${value} ${label}`)
  expect(switches(2222)).toEqual(['show_3_1 采入退货3单据', 'show_3_2 外发生产单据', 'show_3_4 采购管理2'])
  // Edition 2262 has 3_1, 3_2, 3_5 and 3_6; hiding two sections by id leaves 3_2 and 3_6.
  expect(switches(2262, 'PurStorageBill3,ProducManage')).toEqual(['show_3_2 外发生产单据', 'show_3_6 生产管理2'])
})
