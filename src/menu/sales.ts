/*
 * Supplies the sales tab: order, shipment and return bills in three sets, with daily figures and
 * reports around them. Most entries have a fixed route, but some leave the choice until
 * visibleMenu runs, either through a function of the edition or through a pair of routes picked by
 * the user's display mode. Nothing here reads the logged-in user, so the same array serves every
 * viewer, and the edition must come in as an argument.
 */
import type { KnownRoute } from '@/screens/routes'
import { goodsIn } from '@/store/login'
import { create, links, pair, red, row, view, type Section } from './entries'

/**
 * Follows DFTdetailsShowMode, which is independent of the totalShowMode used by the finance
 * ledgers. The grid route comes first: 发货明细 opens details_by_sales in grid mode and
 * report_customer_f_info in card mode.
 */
const details = (grid: KnownRoute, card: KnownRoute) => pair('DFTdetailsShowMode', grid, card)

/**
 * Passed to view without being called, so that visibleMenu can supply the viewer's edition. An
 * undefined result leaves the entry in the menu without a route.
 */
function goodsList(edition: number): KnownRoute | undefined {
  const goods = goodsIn(edition)
  // The word from goodsIn becomes part of the path: edition 2211 gives material_information, 2262
  // gives goods_information. Without the guard, an edition with no goods word, such as 0, would
  // get a path that begins with undefined.
  return goods && `/pages-devovi/base/${goods}_information`
}

/**
 * The first section has no title, so it can't be folded, and its setting names the switch instead.
 * In Order12Rep, hiding module 12023904 removes five of the eight entries, because a single hidden
 * number is enough even where a second one is listed. 货品库存 opens inventory_size for 2222, 2232 and
 * 2262, and report_finished_product for other editions. The last row of SaleBill3 has flag 1_8:
 * with show_1_7 off and show_1_8 on it stands alone without a title, yet folding by zd_1_7 hides
 * it too.
 */
export const sales: Section[] = [
  {
    id: 'SaleRecvDayRep',
    flag: '1_1',
    setting: '销售日报',
    blocks: [
      links(
        view('销售经营日报', 50020005, '/pages-devovi/sale/sales_details_day', 'chart-trending-o'),
        view('客户', 11020701, '/pages-devovi/base/customer', 'friends-o'),
        view('货品业务链路', 50020010, '/pages-bill/modelBusinesAnalysis/model_busines_analysis', 'cluster-o'),
        view('货品', (edition) => (goodsIn(edition) === 'material' ? 18010101 : 11010901), goodsList, 'bag-o'),
      ),
    ],
  },
  {
    id: 'SaleBill',
    title: '订发退货单据',
    flag: '1_2',
    blocks: [
      row(
        create('订单', 12040113, '/pages-devovi/sale/add_customer_order_list', 'orders-o'),
        create('发货', 12042214, '/pages-devovi/sale/add_invoice_list?kind=1003', 'logistics'),
        red(create('退货', 12042313, '/pages-devovi/sale/add_invoice_list?kind=1004', 'revoke')),
      ),
      row(
        view('订单列表', 12040113, '/pages-devovi/sale/customer_order_list'),
        view('发货列表', 12042214, '/pages-devovi/sale/invoice_list?kind=1003'),
        red(view('退货列表', 12042313, '/pages-devovi/sale/invoice_list?kind=1004')),
      ),
      row(
        view('订货明细', 12040110, details('/pages/sale/details_by_order', '/pages/sale/report_order_info')),
        view('发货明细', 12042237, details('/pages/sale/details_by_sales', '/pages/sale/report_customer_f_info')),
        red(
          view('退货明细', 12042319, details('/pages/sale/details_by_return', '/pages/sale/report_goods_reback_info')),
        ),
      ),
    ],
  },
  {
    id: 'SaleBill2',
    title: '订发退货2单据',
    flag: '1_3',
    blocks: [
      row(
        create('订单2', 46050001, '/pages-devovi/sale/add_customer_order_list2', 'orders-o'),
        create('发货2', 23016706, '/pages-devovi/sale/add_invoice_list2?kind=3923', 'logistics'),
        red(create('退货2', 12046607, '/pages-devovi/sale/add_invoice_list2?kind=3924', 'revoke')),
      ),
      row(
        view('订单2列表', 46050001, '/pages-devovi/sale/customer_order_list2'),
        view('发货2列表', 23016706, '/pages-devovi/sale/invoice_list?kind=3923'),
        red(view('退货2列表', 12046607, '/pages-devovi/sale/invoice_list?kind=3924')),
      ),
      row(
        view('订货2明细', 46050101, '/pages/sale/details_by_order2'),
        view('发货2明细', 18040804, '/pages/sale/details_by_sales2'),
        red(view('退货2明细', 18040904, '/pages/sale/details_by_return2')),
      ),
    ],
  },
  {
    id: 'Order12Rep',
    title: '订货执行报表',
    flag: '1_5',
    blocks: [
      links(
        view('订单执行(客批)', [12045905, 12023904], '/pages/sale/report_order_execution_info_customer'),
        view('订单执行(客款色码)', [12045904, 41100004], '/pages/sale/report_order_execution_info_customer2'),
        view('订单执行(客款)', [12045905, 12023904], '/pages/sale/report_order_execution_info_customer3'),
        view('订单执行(客)', [12045905, 12023904], '/pages/sale/report_order_execution_info_customer4'),
        view('订单执行(款)', [12045905, 12023904], '/pages/sale/report_order_execution_info_customer5'),
        view('货品库存', 12039404, (edition) =>
          [2222, 2232, 2262].includes(edition)
            ? '/pages-devovi/other/inventory_size'
            : '/pages/other/report_finished_product',
        ),
        view('订欠货(客款色码)', 12047904, '/pages/sale/order_owe_goods_customer_color_size'),
        view('订欠货(客款)', [42720001, 12023904], '/pages/sale/order_owe_goods_customer'),
      ),
    ],
  },
  {
    id: 'Sale12Rep',
    title: '销售分析报表',
    flag: '1_6',
    blocks: [
      links(
        view('净销明细(批客款)', 18060104, '/pages/sale/report_goods_buy_info_sale'),
        view('净销明细(客款色码)', 12048003, '/pages/sale/report_goods_buy_info_sale2'),
      ),
      row(
        view('补货报表', 29010304, '/pages/sale/report_supply_goods'),
        view('销售日报', 52010001, '/pages/sale/report_sale_date'),
        view('净销汇总', 50020005, '/pages/sale/report_sale_total'),
      ),
    ],
  },
  {
    id: 'SaleBill3',
    title: '订发退货3单据',
    flag: '1_7',
    blocks: [
      row(
        create('订单3', 22011406, '/pages-bill/customerOrder3/add_customer_order3', 'orders-o'),
        create('发货3', 22010601, '/pages-bill/invoice/add_invoice?kind=6020', 'logistics'),
        red(create('退货3', 22010701, '/pages-bill/invoice/add_invoice?kind=6021', 'revoke')),
      ),
      row(
        view('订单3列表', 22011406, '/pages-bill/customerOrder3/customer_order3'),
        view('发货3列表', 22010601, '/pages-bill/invoice/invoice?kind=6020'),
        red(view('退货3列表', 22010701, '/pages-bill/invoice/invoice?kind=6021')),
      ),
      {
        ...row(
          view('订单3明细', 22026604, '/pages-bill/customerOrder3/customer_order3_detail'),
          view('发货3明细', 22030404, '/pages-devovi/sale/sales_details'),
          red(view('退货3明细', 22030504, '/pages-devovi/sale/customer_return_details')),
        ),
        flag: '1_8',
        setting: '订发退货3明细报表',
      },
    ],
  },
]
