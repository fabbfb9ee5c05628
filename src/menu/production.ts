/*
 * Supplies the purchasing and production tab as static sections, most of them limited to certain
 * editions. visibleMenu filters them by edition, so an account set sees only the sections meant
 * for it: 2232 has PurStorageBill3 and ProductReceipt, while 2211 has PurStorageBill3 and
 * PurManage2. receiptBlocks builds the rows for two sections that differ in wording but share
 * modules and routes, so a change to a number or route there reaches both editions. Called with 收货
 * and 退货, it gives 收货单, 退货单, their lists and details, and 净收货明细 as the extra entry in the last
 * row.
 */
import { create, red, row, view, type Block, type Section } from './entries'

/** Goods from outside: one set of screens that each edition words in its own way. */
const receiptBlocks = (receipt: string, back: string): Block[] => [
  row(
    red(create(`${receipt}单`, 12021912, '/pages-bill/receiptGoods/add_receipt_goods?kind=1129', 'logistics')),
    red(create(`${back}单`, 12022013, '/pages-bill/receiptGoods/add_receipt_goods?kind=1130', 'revoke')),
  ),
  row(
    view(`${receipt}列表`, 12021912, '/pages-bill/receiptGoods/receipt_goods?kind=1129'),
    view(`${back}列表`, 12022013, '/pages-bill/receiptGoods/receipt_goods?kind=1130'),
  ),
  row(
    view(`${receipt}明细`, 12021903, '/pages-bill/receiptGoods/receipt_goods_detail?kind=1129'),
    view(`${back}明细`, 12022002, '/pages-bill/receiptGoods/receipt_goods_detail?kind=1130'),
    view(`净${receipt}明细`, 12022401, '/pages-bill/receiptGoods/net_receipt_goods_detail'),
  ),
]

/**
 * ProductBill and PurManage share flag 3_2; their editions, 2262 and 2222, must stay disjoint, or
 * one flag would govern two sections at once and the visibility screen would list its switch
 * twice. In ProducManage2 the create entries use kinds 890002 and 890003, but the lists use
 * 2890002 and 2890003: both sections open the same end_section screen, so repeating the shorter
 * kinds there would give the lists of ProducManage. Module 18020301 serves ProductReceipt and
 * PurManage2 alike; hiding it removes one entry from each of their rows, and the rows remain with
 * the other.
 */
export const production: Section[] = [
  {
    id: 'PurStorageBill3',
    title: '采入退货3单据',
    flag: '3_1',
    blocks: [
      row(
        create('采购订单', 22010906, '/pages-bill/purchase/add_purchase', 'orders-o'),
        create('采购入库', 22010101, '/pages-bill/purchaseReceipt/add_purchase_receipt?kind=6001', 'logistics'),
        red(create('采购退货', 22010501, '/pages-bill/purchaseReceipt/add_purchase_receipt?kind=6002', 'revoke')),
      ),
      row(
        view('采购订单列表', 22010906, '/pages-bill/purchase/purchase'),
        view('采购入库列表', 22010101, '/pages-bill/purchaseReceipt/purchase_receipt?kind=6001'),
        red(view('采购退货列表', 22010501, '/pages-bill/purchaseReceipt/purchase_receipt?kind=6002')),
      ),
      row(
        view('采购明细', 22026704, '/pages-bill/purchase/purchase_detail'),
        view('采入明细', 22030204, '/pages-bill/purchaseReceipt/purchase_receipt_detail?kind=6001'),
        red(view('采退明细', 22030304, '/pages-bill/purchaseReceipt/purchase_receipt_detail?kind=6002')),
      ),
    ],
  },
  {
    id: 'ProductBill',
    title: '外发管理',
    flag: '3_2',
    editions: [2262],
    setting: '外发生产单据',
    blocks: receiptBlocks('收货', '退货'),
  },
  {
    id: 'PurManage',
    title: '采购管理',
    flag: '3_2',
    editions: [2222],
    setting: '外发生产单据',
    blocks: receiptBlocks('入库', '退库'),
  },
  {
    id: 'ProductReceipt',
    title: '生产入库单据',
    flag: '3_3',
    editions: [2232],
    blocks: [
      row(
        create('生产入库单', 41020006, '/pages-bill/productionReceipt/add_production_receipt', 'logistics'),
        create('生产入库单2', 18020301, '/pages-bill/productionReceipt/add_production_receipt2', 'logistics'),
      ),
      row(
        view('生产入库列表', 41020006, '/pages-bill/productionReceipt/production_receipt'),
        view('生产入库2列表', 18020301, '/pages-bill/productionReceipt/production_receipt2'),
      ),
      row(
        view('生产入库明细', 41020006, '/pages-bill/productionReceipt/production_receipt_detail'),
        view('生产入库2明细', 18020301, '/pages-bill/productionReceipt/production_receipt_detail2'),
      ),
    ],
  },
  {
    id: 'PurManage2',
    title: '采购管理2',
    flag: '3_4',
    editions: [2211, 2221, 2222],
    blocks: [
      row(
        create('入库2', 18020301, '/pages-bill/productionReceipt/add_production_receipt2', 'logistics'),
        create('退库2', 18020401, '/pages-bill/purchaseReturn2/add_purchase_return2', 'revoke'),
      ),
      row(
        view('入库2列表', 18020301, '/pages-bill/productionReceipt/production_receipt2'),
        view('退库2列表', 18020401, '/pages-bill/purchaseReturn2/purchase_return2'),
      ),
      row(
        view('入库2明细', 18020301, '/pages-bill/productionReceipt/production_receipt_detail2'),
        view('退库2明细', 18020401, '/pages-bill/purchaseReturn2/purchase_return2_detail'),
      ),
    ],
  },
  {
    id: 'ProducManage',
    title: '生产管理',
    flag: '3_5',
    editions: [2262],
    blocks: [
      row(
        create('尾段入库', 42291201, '/pages-bill/endSection/add_end_section?kind=890002', 'logistics'),
        create('尾段返修', 42291401, '/pages-bill/endSection/add_end_section?kind=890003', 'brush-o'),
      ),
      row(
        view('尾段入库列表', 42291201, '/pages-bill/endSection/end_section?kind=890002'),
        view('尾段返修列表', 42291401, '/pages-bill/endSection/end_section?kind=890003'),
      ),
      row(
        view('尾段入库明细', 42290404, '/pages-bill/endSection/end_section_receipt_detail'),
        view('尾段返修明细', 42291405, '/pages-bill/endSection/end_section_repair_detail'),
      ),
    ],
  },
  {
    id: 'ProducManage2',
    title: '生产管理2',
    flag: '3_6',
    editions: [2262],
    blocks: [
      row(
        create('尾段入库2', 42290206, '/pages-bill/endSection/add_end_section2?kind=890002', 'logistics'),
        create('尾段返修2', 42290306, '/pages-bill/endSection/add_end_section2?kind=890003', 'brush-o'),
      ),
      row(
        view('尾段入库2列表', 42290206, '/pages-bill/endSection/end_section?kind=2890002'),
        view('尾段返修2列表', 42290306, '/pages-bill/endSection/end_section?kind=2890003'),
      ),
      row(
        view('尾段入库2明细', 42290213, '/pages-bill/endSection/end_section_receipt_detail2'),
        view('尾段返修2明细', 42291301, '/pages-bill/endSection/end_section_repair_detail2'),
      ),
    ],
  },
]
