/*
 * Supplies the warehouse tab: two sets of opening, transfer and profit-or-loss bills, then two
 * groups of stock reports. No section or block names an edition, so what differs between viewers
 * comes from hidden ids, hidden modules, flags and rights, all applied by visibleMenu. The bill
 * rows are three columns wide and the reports two.
 */
import { create, links, red, row, view, type Section } from './entries'

/**
 * The order here is the order on screen, with 4_8 and 4_9 ahead of 4_6 and 4_7; the switches are
 * sorted by flag instead. The four 期初 and 损益 lists open one screen and differ only in kind, so
 * each kind must stay with its module. Some reports share a module and vanish together: hiding
 * 12039404 removes both 成品库存(仓款色码) and 成品库存(码横排), but 成品库存(仓款) stays under 18031804. 虚拟库存(款) goes
 * when either of its two modules is hidden, while the two finer versions depend on 41040004.
 */
export const warehouse: Section[] = [
  {
    id: 'ProfitLossAllot',
    title: '期初调拨损益',
    flag: '4_8',
    blocks: [
      row(
        red(create('期初', 12031308, '/pages-bill/profitLossBill/add_profit_loss_bill?kind=1125', 'flag-o')),
        red(create('调拨', 12031707, '/pages-bill/allot/add_allot', 'exchange')),
        red(
          create(
            '损益',
            [12039701, 12032001],
            '/pages-bill/profitLossBill/add_profit_loss_bill?kind=1124',
            'balance-list-o',
          ),
        ),
      ),
      row(
        view('期初列表', 12031308, '/pages-bill/profitLossBill/profit_loss_bill?kind=1125'),
        view('调拨列表', 12031707, '/pages-bill/allot/allot?kind=1127'),
        view('损益列表', [12039701, 12032001], '/pages-bill/profitLossBill/profit_loss_bill?kind=1124'),
      ),
      row(
        view('期初明细', 12031308, '/pages-bill/profitLossBill/profit_bill_detail'),
        view('调拨明细', 12031707, '/pages-bill/allot/allot_detail'),
        view('损益明细', 12032003, '/pages-bill/profitLossBill/loss_bill_detail'),
      ),
    ],
  },
  {
    id: 'ProfitLossAllot2',
    title: '期初调拨损益2',
    flag: '4_9',
    blocks: [
      row(
        red(create('期初2', 18010301, '/pages-bill/profitLossBill/add_profit_loss_bill2?kind=3900', 'flag-o')),
        red(create('调拨2', 18040704, '/pages-bill/allot/add_allot2', 'exchange')),
        red(create('损益2', 18040501, '/pages-bill/profitLossBill/add_profit_loss_bill2?kind=3907', 'balance-list-o')),
      ),
      row(
        view('期初2列表', 18010301, '/pages-bill/profitLossBill/profit_loss_bill?kind=3900'),
        view('调拨2列表', 18040704, '/pages-bill/allot/allot?kind=3905'),
        view('损益2列表', 18040501, '/pages-bill/profitLossBill/profit_loss_bill?kind=3907'),
      ),
      row(
        view('期初2明细', [18010401, 18030504], '/pages-bill/profitLossBill/profit_bill_detail2'),
        view('调拨2明细', 18040704, '/pages-bill/allot/allot_detail2'),
        view('损益2明细', 18030704, '/pages-bill/profitLossBill/loss_bill_detail2'),
      ),
    ],
  },
  {
    id: 'StoreRep',
    title: '库存报表',
    flag: '4_6',
    blocks: [
      links(
        view('成品库存(仓款)', 18031804, '/pages/other/report_finished_product'),
        view('成品库存(仓款色码)', 12039404, '/pages/other/report_finished_product2'),
        view('成品库存(码横排)', 12039404, '/pages-devovi/other/inventory_size'),
        view('材料库存', 12033404, '/pages-devovi/sale/material_inventory'),
        view('材料进销存', 22026103, '/pages-devovi/sale/material_erp'),
        view('裁剪情况报表', 49020204, '/pages-devovi/other/clipping_condition'),
        view('裁剪情况报表2', 49020204, '/pages-bill/cutCond/cut_cond'),
      ),
    ],
  },
  {
    id: 'StoreAnalyseRep',
    title: '库存分析报表',
    flag: '4_7',
    blocks: [
      links(
        view('进销存报表', [42280904, 18030403], '/pages/other/report_total_stock'),
        view('虚拟库存(款)', [42370008, 49020104], '/pages/other/virtual_inventory'),
        view('生产全局报表', 42281804, '/pages/other/report_all_total'),
        view('虚拟库存(款色)', 41040004, '/pages/other/virtual_inventory_color'),
        view('虚拟库存(款色码)', 41040004, '/pages/other/virtual_inventory_color_size'),
      ),
    ],
  },
]
