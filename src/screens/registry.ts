import type { Component } from 'vue'

export interface Entry {
  title: string
  /** The icon button of the navigation bar: opens the screen's menu, or the column settings. */
  button?: 'menu' | 'columns'
  /** The screen draws its own header. */
  ownHeader?: true
}

/**
 * All routes by directory. "name:标题" gives the title that the bar shows at first; a "*" behind the name adds
 * the menu button, a "+" the column settings button.
 */
const directories: Record<string, string> = {
  '/pages/login': 'login',
  '/pages/tabbar': 'index base',
  '/pages/mine':
    'my:个人中心 myinfo:个人信息 updateuserinfo updatepwd:修改密码 setting:设置 model_hide_control:模块区域展示与隐藏' +
    ' defaultSetting shareSetting:分享设置 shareSettingBill:单据目录分享设置',
  '/pages/select':
    'selectSingleCustomer:客户 selectSuppiler:供应商 selectSuppilerC:加工厂 selectModel:款号 selectSize:尺码' +
    ' selectColor:颜色 selectStore:仓库 selectSingleSuppiler:供应商 selectBill:单据编号 selectMaterial:材料' +
    ' selectProduceCenter:生产中心',
  '/pages/finance':
    'report_customer_total_income:客户总应收 report_customer_total_income2:客户总应收 report_supplier_total_give' +
    ' report_supplier_total_give2 report_sale_profit* report_supply_info report_supply_info2* report_profit*' +
    ' report_cloth_customer_info report_cloth_customer_info2*',
  '/pages/notuse':
    'report_check_total:客户总应收 report_cloth_sale_info:布料销售单明细 report_cloth_buy_store_info:布料采购入库明细' +
    ' report_cloth_purchase_and_return:布料采购退货明细 report_finished_product1:分仓库存' +
    ' report_suppiler_sig_price:供应商货品单价 report_cloth_sale_info1:生产销售全局详情',
  '/pages/sale':
    'report_sale_total+ report_supply_goods+ report_sale_date* report_customer_f_info report_goods_reback_info' +
    ' report_order_execution_info_customer* report_order_execution_info_customer2*' +
    ' report_order_execution_info_customer3* report_order_execution_info_customer4*' +
    ' report_order_execution_info_customer5* report_order_info report_goods_buy_info_sale*' +
    ' report_goods_buy_info_sale2* details_by_order* details_by_sales* details_by_return* details_by_order2*' +
    ' details_by_sales2* details_by_return2* order_owe_goods_customer_color_size* order_owe_goods_customer*',
  '/pages/other':
    'report_goods_sub_warehouse:货品分仓库存 report_total_stock* report_all_total*' +
    ' report_cutting_in_store_info:裁剪入库对比 report_finished_product* report_finished_product2*' +
    ' virtual_inventory* virtual_inventory_color_size* virtual_inventory_color*',
  '/pages/info': 'report_all_total_info:生产销售全局详情',
  '/pages/web': 'web',
  '/pages-devovi/sale':
    'sales_details sales_details_day* sales_details_day2 customer_return_details material_inventory*' +
    ' customer_order_list customer_order_list2 add_customer_order_list* add_customer_order_list2* invoice_list' +
    ' add_invoice_list* add_invoice_list2* material_erp* sales_manage_day',
  '/pages-devovi/other': 'purchase_order_details production_task inventory_size* clipping_condition*',
  '/pages-devovi/select':
    'selectModel:款号 selectBtype:往来单位 selectBtype2:往来单位 selectFactory:加工厂 selectColor:颜色' +
    ' selectCustomer:客户 selectStore:仓库 selectOrder:客户订单 selectUnit:单位 selectAddress:收获地址' +
    ' selectCustomerOrder:客户订单 selectCustomerInvoice:客户发货单',
  '/pages-devovi/base':
    'goods_information:货品信息 material_information:材料信息 add_goods_information add_material_information' +
    ' add_customer base_items add_base_items size_group base_btype add_base_btype bank add_bank bank_acc' +
    ' add_bank_acc customer goods_select model suppiler store select',
  '/pages-devovi/print':
    'printSetting printSaleSetting printCGDSetting printCGRKSetting printWFSetting printModelScheme' +
    ' printModelSchemeList',
  '/pages-devovi/common': 'commonInput bill_attach',
  '/pages-devovi/tableSetting': 'tableColSetting:表格显示列配置',
  '/pages-bill/receipt': 'receipt:收款单 add_receipt* receipt_detail:收款单明细',
  '/pages-bill/otherReceipt': 'other_receipt add_other_receipt* other_receipt_detail',
  '/pages-bill/expense': 'expense add_expense* print_expense_setting expense_detail',
  '/pages-bill/invoice': 'invoice add_invoice*',
  '/pages-bill/purchaseReceipt': 'purchase_receipt add_purchase_receipt* purchase_receipt_detail',
  '/pages-bill/saleFream':
    'sales_ranking* sales_ranking_charts* customer_ranking* customer_ranking_charts* customer_sales sales_detail' +
    ' customer_detail',
  '/pages-bill/payment': 'payment payment_detail add_payment*',
  '/pages-bill/otherPayment': 'other_payment other_payment_detail add_other_payment*',
  '/pages-bill/purchase': 'purchase add_purchase* purchase_detail',
  '/pages-bill/customerOrder3': 'customer_order3 add_customer_order3* customer_order3_detail',
  '/pages-bill/receiptGoods': 'receipt_goods receipt_goods_detail* net_receipt_goods_detail* add_receipt_goods*',
  '/pages-bill/allot': 'allot add_allot* add_allot2* allot_detail* allot_detail2* print_allot_setting',
  '/pages-bill/productionReceipt':
    'production_receipt production_receipt2 add_production_receipt* add_production_receipt2*' +
    ' production_receipt_detail* production_receipt_detail2*',
  '/pages-bill/purchaseReturn2': 'purchase_return2 add_purchase_return2* purchase_return2_detail*',
  '/pages-bill/storageSlip': 'storage_slip add_storage_slip* storage_slip_detail print_storage_setting',
  '/pages-bill/bankPeriod': 'bank_period add_bank_period* bank_period_detail',
  '/pages-bill/currentPeriod': 'current_period add_current_period* current_period_detail',
  '/pages-bill/profitLossBill':
    'profit_loss_bill add_profit_loss_bill* loss_bill_detail* profit_bill_detail* add_profit_loss_bill2*' +
    ' profit_bill_detail2* loss_bill_detail2* print_profit_loss_setting',
  '/pages-bill/endSection':
    'end_section add_end_section* add_end_section2* end_section_receipt_detail* end_section_repair_detail*' +
    ' end_section_receipt_detail2* end_section_repair_detail2* print_end_section_setting select_model:款号' +
    ' select_store:成品仓库 select_workshop:尾段车间',
  '/pages-bill/cashBank': 'cash_bank_total* select_bank:银行 select_open_acc_bank:开户行 cash_bank_detail*',
  '/pages-bill/modelBusinesAnalysis': 'model_busines_analysis*',
  '/pages-bill/outProduction': 'out_production_total* out_production_detail*',
  '/pages-bill/secProcess': 'sec_process_total* sec_process_detail*',
  '/pages-bill/cutCond': 'cut_cond*',
}

export const firstRoute = '/pages/login/login'

const ownHeaders = [firstRoute, '/pages/tabbar/index']
const buttons = { '*': 'menu', '+': 'columns' } as const

export const registry: ReadonlyMap<string, Entry> = new Map(
  Object.entries(directories).flatMap(([directory, names]) =>
    names.split(' ').map((text): [string, Entry] => {
      const [, name = '', mark, title = ''] = /^(\w+)([*+])?(?::(.+))?$/.exec(text) ?? []
      const route = `${directory}/${name}`
      const entry: Entry = { title }
      if (mark) entry.button = buttons[mark as '*' | '+']
      if (ownHeaders.includes(route)) entry.ownHeader = true
      return [route, entry]
    }),
  ),
)

export const entryOf = (route: string): Entry => registry.get(route) ?? { title: '' }

const files = import.meta.glob<{ default: Component }>([
  '/src/pages*/**/*.vue',
  '/src/pages*/**/*.ts',
  '!/src/**/*.test.ts',
])

/** A screen's file stands at its route. */
export async function loadScreen(route: string): Promise<Component> {
  const file = registry.has(route) ? (files[`/src${route}.vue`] ?? files[`/src${route}.ts`]) : undefined
  return (await (file ? file() : import('./NotBuiltYet.vue'))).default
}
