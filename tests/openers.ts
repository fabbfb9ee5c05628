/*
 * Supplies the parameters of screens that are otherwise reached from another screen, so that each
 * can be opened directly. Keys and names of the customer and the style are asked of the practice
 * server, so that they belong to records that exist there. The result maps the end of a route to
 * its parameters, and a route without an entry gives undefined.
 */
import type { ScreenParams } from '@/screens/stack'
import installation from '../practice-server/installation.json'
import type { Phone } from './phone'

/** What the screens that no menu opens are given by their openers, by the last two parts of their routes. */
export async function openedByScreens({ page }: Phone): Promise<Record<string, ScreenParams | undefined>> {
  const { FSaleHost, FSalePort, FSaleDBInstName: datasource } = installation.accountSets[0]!
  const server = `${FSaleHost}:${FSalePort}`

  // Sends one query through the gateway and returns its first row. The page must already be on the
  // app's origin, for the address is built from it. The answer is keyed by the id in the list,
  // here `main`, and the query must give at least one row.
  async function first(file: string, rep_params: Record<string, string> = {}): Promise<Record<string, string>> {
    const address = new URL(`/gateway/${server}/api/db_query`, page.url()).href
    const list = [{ id: 'main', sql: { file, type: 'IPHONE_Comm', rep_params } }]
    const reply = await page.request.post(address, { data: { datasource, list } })
    return ((await reply.json()) as { main: { rows: Record<string, string>[] } }).main.rows[0]!
  }

  // Neither query needs the other, so they run together.
  const [customer, style] = await Promise.all([first('Customer.sql'), first('Material2.sql')])
  // Shared by the select screens below, some of which add a kind.
  const ofCustomer = { customer: customer.FKey, type: 'add' }
  // The kind tells the print forms apart; the name is the same for all of them.
  const print = (kind: string) => ({ kind, kindName: '单据' })
  // The shape follows the screen: some take an object as JSON text under `info` or `options`,
  // others take plain fields.
  return {
    'mine/updateuserinfo': { param: '1', paramValue: '13800000000' },
    'mine/defaultSetting': {
      moduleId: '12042214',
      config: [{ field: 'FOrganKey', type: 'customer', name: '', key: '' }],
    },
    'info/report_all_total_info': { info: JSON.stringify({ FMaterialCode: style.FCode, FMaterialName: style.FName }) },
    'saleFream/sales_detail': { modelName: style.FName, modelCode: style.FCode },
    'saleFream/customer_detail': { customer: customer.FName },
    'sale/sales_details_day2': { customer: customer.FName, date1: '2000-01-01' },
    'sale/sales_manage_day': { options: JSON.stringify({ customer: customer.FName, date1: '2000-01-01' }) },
    'web/web': { url: `https://${server}/privacy`, title: '隐私政策' },
    'select/selectOrder': { ...ofCustomer, kind: '1003' },
    'select/selectCustomerOrder': { ...ofCustomer, kind: '1000' },
    'select/selectCustomerInvoice': { ...ofCustomer, kind: '1003' },
    'select/selectAddress': ofCustomer,
    'base/select': { title: '选择季节', list: [{ FKey: '春', FName: '春' }] },
    'base/add_customer': { formKey: customer.FKey },
    'base/add_goods_information': { formKey: style.FKey },
    'base/add_base_items': { kind: '51' },
    'base/add_base_btype': { kind: 'CK' },
    'print/printSetting': print('FHD1'),
    'print/printSaleSetting': print('SKD'),
    'print/printCGDSetting': print('CGD'),
    'print/printCGRKSetting': print('CGRK'),
    'print/printWFSetting': print('WFSHD1'),
    'print/printModelSchemeList': print('FHD1'),
    'print/printModelScheme': { ...print('FHD1'), type: 'edit', current: 0 },
    'allot/print_allot_setting': print('DBD1'),
    'expense/print_expense_setting': print('FYD'),
    'storageSlip/print_storage_setting': print('CCD'),
    'profitLossBill/print_profit_loss_setting': print('SYD1'),
    'endSection/print_end_section_setting': print('WDRK1'),
    'common/commonInput': { title: '页眉' },
    'common/bill_attach': { formKey: '{0}', formCode: 'XS-1', state: '0' },
    'tableSetting/tableColSetting': { table: 'allotDetail' },
  }
}
