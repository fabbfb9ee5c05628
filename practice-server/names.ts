/*
 * Turns the name of an SQL file, as a client sends it, into the statements to run and the
 * constants that go with them. When the module loads, the SQL files are read, cut into statements
 * and entered in one lookup, either under their own name or, if they are shared, under the names
 * listed for them. The constants let one text serve many names by telling it a table, a kind or a
 * column. Requests then go to the lookup, and a name for totals can fall back on the list that it
 * sums. Files changed later aren't noticed until the module loads again.
 */
import { Refusal, type Parameters } from './dialect'
import { readText, sqlFiles } from './read'

/**
 * One entry of the lookup. The names of a shared file all hold the very same statements array, so
 * changing it in place for one name would change it for the others. The constants are an empty
 * object, not undefined, where a name has nothing to add.
 */
interface NamedSql {
  statements: string[]
  constants: Parameters
}

// Each SQL file that a client names is a file of that name under sql/, or one of those that share a file: the key is
// the shared file, the value the names it answers.
const shared: Record<string, string> = {
  approve: `
    BackPathIntoStorage2_Aprover BackPathIntoStorage_Aprover BackPathRePairStorage2_Aprover
    BackPathRePairStorage_Aprover CashBankDump_Aprover CashCharge_Aprover CustomerOrder3_Approver CustomerOrder_Aprove
    CustomerSale2_Aprove CustomerSale3_Approver CustomerSale_Aprove CustomerSaleReturn2_Aprove
    CustomerSaleReturn3_Approver CustomerSaleReturn_Aprove Init_AccountCurrent_Aprover Init_CashBank_Aprover
    Init_ProfitAndLoss2_Aprover Init_ProfitAndLoss_Aprover OtherPayment_Aprover OtherReceipt_Aprover
    OutSourceRecGoods_Aprover OutSourceRetrnGoods_Aprover Payment_Aprover PurchasingOrder3_Approver
    PurchasingRetStorage2_Approver PurchasingReturnStorage3_Approver PurchasingStorage2_Approver
    PurchasingStorage3_Approver PurchasingStorage_Approver Receipt_Aprover StoreAllot2Bill_Aprover
    StoreAllotBill_Aprover`,
  unapprove: `
    BackPathIntoStorage2_AntiApprover BackPathIntoStorage_AntiApprover BackPathRePairStorage2_AntiApprover
    BackPathRePairStorage_AntiApprover CashBankDump_AntiApprover CashCharge_AntiApprover CustomerOrder3_AntiApprover
    CustomerOrder_AntiAprove CustomerSale2_AntiAprove CustomerSale3_AntiApprover CustomerSale_AntiAprove
    CustomerSaleReturn2_AntiAprove CustomerSaleReturn3_AntiApprover CustomerSaleReturn_AntiAprove
    Init_AccountCurrent_AntiApprover Init_CashBank_AntiApprover Init_ProfitAndLoss2_AntiApprover
    Init_ProfitAndLoss_AntiApprover OtherPayment_AntiApprover OtherReceipt_AntiApprover OutSourceRecGoods_AntiApprover
    OutSourceRetrnGoods_AntiApprover Payment_AntiApprover PurchasingOrder3_AntiApprover
    PurchasingRetStorage2_AntiApprover PurchasingReturnStorage3_AntiApprover PurchasingStorage2_AntiApprover
    PurchasingStorage3_AntiApprover PurchasingStorage_AntiApprover Receipt_AntiApprover StoreAllot2Bill_AntiAprover
    StoreAllotBill_AntiAprover`,
  'bill-delete': `
    BackPathIntoStorage2_Delete BackPathIntoStorage_Delete BackPathRePairStorage2_Delete BackPathRePairStorage_Delete
    CashBankDump_Delete CashCharge_Delete CustomerOrder3_Delete CustomerOrder_Delete CustomerSale3_Delete
    CustomerSale_Delete Init_AccountCurrent_Delete Init_CashBank_Delete Init_ProfitAndLoss2_Delete
    Init_ProfitAndLoss_Delete OtherPayment_Delete OtherReceipt_Delete OutSourceRecGoods_Delete
    OutSourceRetrnGoods_Delete Payment_Delete PurchasingOrder3_Delete PurchasingRetStorage2_Delete
    PurchasingStorage2_Delete PurchasingStorage3_Delete PurchasingStorage_Delete Receipt_Delete
    StoreAllot2Bill_Del_Check StoreAllotBill_Del_Check`,
  // The tables of this server need no change between editions, and its lines always hold their style line's key.
  nothing: `
    CheckTableFieldState MakeMaterialBarCode UpdateSzieColorPurStoreBillMasterKey UpdateSzieColorSaleBillMasterKey
    UpdateTableStructure UpdateTableStructureEx`,
  'attribute-lists': 'GetBaseCommAttributeList GetRawBaseCommAttributeList',
  'bill-head': `
    CustomerOrder3_MainEdit CustomerOrder_MainEdit CustomerSale3_MainEdit CustomerSale_MainEdit
    PurchasingOrder3_MainEdit PurchasingStorage3_MainEdit
    StoreAllotBill_Main_Edit`,
  'bill-list': `
    CashBankDump_ListRep CashCharge_ListRep CustomerSale3_ListRep CustomerSale_ListRep Init_CashBank_ListRep
    Init_ProfitAndLoss2_ListRep Init_ProfitAndLoss_ListRep OtherPayment_ListRep OtherReceipt_ListRep Payment_ListRep
    PurchasingRetStorage2_ListRep PurchasingStorage2_ListRep
    PurchasingStorage_ListRep Receipt_ListRep StoreAllotBill_ListRep`,
  'bill-quantities': `
    BackPathIntoStorage2_DetailEdit BackPathIntoStorage_DetailEdit BackPathRePairStorage2_DetailEdit
    BackPathRePairStorage_DetailEdit CustomerOrder3_DetailEdit CustomerOrder_DetailEdit CustomerSale3_DetailEdit
    CustomerSale_DetailEdit Init_ProfitAndLoss2_DetailEdit Init_ProfitAndLoss_DetailEdit OutSourceRecGoods_DetailEdit
    PurchasingOrder3_DetailEdit PurchasingRetStorage2_DetailEdit PurchasingStorage2_DetailEdit
    PurchasingStorage3_DetailEdit PurchasingStorage_DetailEdit StoreAllotBill_DetailEdit`,
  'bill-sizes': 'CustomerOrder_SmDetailEdit Customer_SmDetailEdit StoreAllotBill_SmDetailEdit',
  'bill-styles': 'CustomerOrder_KhListEdit CustomerSale_KhListEdit Customer_StockList_KH StoreAllotBill_KhListEdit',
  'cloth-line-report': 'CustomerOrder3DetailRep PurchasingOrder3DetailRep PurchasingStorage3DetailRep',
  'cloth-price': 'GetPurchasing3Price GetPurchasingRet3Price GetSale3Price',
  'cloth-sale-lines': 'RawMaterialSaleDetailRep RawMaterialSaleReturnDetailRep',
  'cloth-sale-sum': 'RawMaterialSaleDetailSum RawMaterialSaleReturnDetailSum',
  'code-rule': 'GetBaseInfoSnType GetOrganSnType',
  'customer-goods': 'CustomerMaterial2DetailNetSaleRep CustomerMaterial2NetSaleRep',
  'flat-line-report': `
    CustomerOrderDetailRep CustomerSaleDetailRep CustomerSaleReturnDetailRep DepotAllot2BillDetailRep`,
  'item-list': 'BaseItemList Color GetItems GetSmallKindList Size Units',
  'legacy-purchases': 'LegacyPurchaseReturnRep LegacySupplierPriceRep',
  'material-check': 'MaterialSaveCheck RawMaterialSaveCheck',
  'material-delete': 'MaterialDelete RawMaterialDelete',
  'material-info': 'MaterialInfoDetailRep RawMaterialInfoDetailRep',
  'material-record': 'MaterialInfoEdit RawMaterialInfoEdit',
  'money-head': `
    CashBankDump_MainEdit CashCharge_MainEdit Init_AccountCurrent_MainEdit Init_CashBank_MainEdit OtherPayment_MainEdit
    Payment_MainEdit Receipt_MainEdit`,
  'money-line-report': `
    CashBankDumpDetailRep CashChargeDetailRep Init_AccountCurrentDetailRep Init_CashBankDetailRep OtherPaymentDetailRep
    OtherReceiptDetailRep PaymentDetailRep ReceiptDetailRep`,
  'net-sales': 'CustomerSaleAndReturn2Rep CustomerSaleAndReturnRep',
  'opening-lines': 'Init_AccountCurrent_DetailEdit Init_CashBank_DetailEdit',
  'order-close': 'CustomerOrder_AntiClose CustomerOrder_Close',
  'order-execution': `
    CustomerOrderBillExecute2Rep CustomerOrderBillExecute3Rep CustomerOrderBillExecute4Rep CustomerOrderBillExecute5Rep`,
  'order-list': 'CustomerOrder3_ListRep CustomerOrder_ListRep',
  'organ-check': 'AccBankSaveCheck BankSaveCheck OrganInfoSaveCheck',
  'organ-delete': 'AccBankDelete BankDelete OrganDelete OrganInfoDelete',
  'organ-list': `
    Account AccBankList Area BankList Click_Bank Click_SecProcessry Customer DepartMent OrganInfoList
    OutFactory ProduceCenter Store Supplier`,
  'organ-of-type': 'Click_MakeCenter Click_StorageEx',
  'organ-record': 'AccBankEdit BankEdit OrganInfoMainEdit',
  'outsource-list': 'OutSourceRecGoods_ListRep OutSourceRetrnGoods_ListRep',
  'owed-sizes': 'CustomerOrderBill_MaterialQh2Rep CustomerOrderBill_MaterialQhDetailRep',
  'picture-name': `
    UpLoadMaterialPic UpLoadMaterialPic2 UpLoadOrganLpPic UpLoadOrganLpPic2 UpLoadOrganRbPic UpLoadOrganRbPic2`,
  'plant-balances': 'PlantFactoryCheckBillRep SecProcessCheckBillRep',
  price: `
    GetOrderMaterialWithPrice GetPurchasingStorage2WithPrice
    GetSaleMaterialWithPrice GetSaleRetMaterialWithPrice Init_ProfitAndLossWithPrice`,
  'price-limits': 'GetSaleMaxPriceCheck GetSaleRetMinPriceCheck',
  'size-line-report': `
    CustomerOrderBillDetailRep CustomerSaleBillDetailRep CustomerSaleReturnBillDetailRep DepotAllotBillDetailRep`,
  'statement-build': `
    CustomerDetailAccountExecTmp PlantFactoryDetailAccountExecTmp SecProcessDetailAccountExecTmp ShareStatementExecTmp
    SupplierDetailAccountExecTmp`,
  'statement-lines': `
    CashBankInAndOutDetailAccChkRep CustomerDetailAccountRep PlantFactoryDetailAccountRep SecProcessDetailAccountRep
    ShareStatementRep SupplierDetailAccountRep`,
  'statement-sum': `
    CustomerDetailAccountSum PlantFactoryDetailAccountSum SecProcessDetailAccountSum SupplierDetailAccountSum`,
  'stock-row-report': `
    BackPathIntoStorage2DetailRep BackPathRePairStorage2DetailRep Init_ProfitAndLoss2DetailRep
    PurchasingRetStorage2DetailRep PurchasingStorage2DetailRep`,
  'stock-size-report': `
    BackPathIntoStorageDetailRep BackPathRePairStorageDetailRep Init_ProfitAndLossDetailRep OutSourceRecGoodsDetailRep
    OutSourceRetrnGoodsDetailRep PurchasingStorageDetailRep`,
  'style-line-report': 'CustomerOrderBill2DetailRep CustomerSaleBill2DetailRep CustomerSaleReturn2DetailRep',
  'style-line-sum': 'CustomerOrderBill2DetailSum CustomerSaleBill2DetailSum CustomerSaleReturn2DetailSum',
  'style-profit': '2232_Material2ProfitRep 2262_Material2ProfitRep Material2ProfitRep',
  'type-list': 'Click_SysTypeIndex GetOrganQualityList GetTypeList',
  'workshop-head': 'BackPathIntoStorage_MainEdit BackPathRePairStorage_MainEdit',
  'workshop-list': `
    BackPathIntoStorage2_ListRep BackPathIntoStorage_ListRep BackPathRePairStorage2_ListRep
    BackPathRePairStorage_ListRep`,
  'virtual-stock': 'VirtualInventoryColorRep VirtualInventoryRep',
  'workshop-styles': 'BackPathIntoStorage_StockList_KH BackPathRePairStorage_StockList_KH',
}

/**
 * The table carries its own SQL quotes and so reads as a text value, while the kinds stay bare so
 * that several can stand in a list: bills('sto_Stock', '6020, 6021') gives 'sto_Stock' in quotes,
 * the two numbers and type 1. Type 2 is passed for the BackPath names with a 2, which have the
 * same table and kind as their namesakes without it, so the type is all that tells the two apart.
 */
const bills = (table: string, rep_kind: string, type = 1): Parameters => ({ table: `'${table}'`, rep_kind, type })
/**
 * Here the table names go in without quotes, unlike in bills(). The line table is the head table's
 * name with List added, so prices('sto_Stock', …) names sto_Stock and sto_StockList, and a table
 * whose lines are kept under another pattern can't use this helper. Sales and sale returns pass
 * the same kinds and column, so a return is priced from the sale kinds.
 */
const prices = (table: string, kinds: string, column: string): Parameters => ({
  heads: table,
  lines: `${table}List`,
  kinds,
  column,
})
/**
 * The bill code comes right after the date so that bills of one date don't mix: without it their
 * lines would be interleaved by material. Within a bill the lines run upwards by material and then
 * colour. This is a default, which an order sent by the client replaces.
 */
const newestFirst = 'FFormDate DESC, FCode DESC, FMaterialCode, FColorName'
/**
 * Adds the state column and the default order to what bills() gives, with type 1. The two
 * DepotAllot reports call bills() themselves, because they name another state column and set no
 * order. A kind has a meaning only together with its table: 1003 is passed here both with
 * sal_order and with sto_Stock, for different reports, so neither argument can be changed alone.
 */
const lines = (table: string, kinds: string): Parameters => ({
  ...bills(table, kinds),
  state: 'FApproveStateEx',
  rep_orderby: newestFirst,
})
/**
 * The quotes belong to the value, as organs('KH') gives 'KH' with them. A list and its save check
 * must pass the same code, as BankList and BankSaveCheck do, or the check would look at another
 * kind than the list shows.
 */
const organs = (kind: string): Parameters => ({ rep_OrganKind: `'${kind}'` })

// What a shared file is told beside the client's own parameters, which come first where both name one.
const constants: Record<string, Parameters> = {
  Account: organs('ZH'),
  AccBankList: organs('ZH'),
  AccBankSaveCheck: organs('ZH'),
  Area: organs('QYGL'),
  BankList: organs('YH'),
  BankSaveCheck: organs('YH'),
  Click_Bank: organs('YH'),
  Click_SecProcessry: organs('ECGY'),
  Customer: organs('KH'),
  DepartMent: organs('BM'),
  OutFactory: organs('WX'),
  ProduceCenter: organs('SCZX'),
  Store: organs('CK'),
  Supplier: organs('GYS'),

  CustomerDetailAccountExecTmp: organs('KH'),
  PlantFactoryCheckBillRep: organs('WX'),
  PlantFactoryDetailAccountExecTmp: organs('WX'),
  SecProcessCheckBillRep: organs('ECGY'),
  SecProcessDetailAccountExecTmp: organs('ECGY'),
  SupplierDetailAccountExecTmp: organs('GYS'),

  Color: { rep_Kind: 51 },
  GetItems: { rep_Kind: 80 },
  GetSmallKindList: { rep_Kind: 54 },
  Size: { rep_Kind: 50 },
  Units: { rep_Kind: 52 },
  GetBaseCommAttributeList: { rep_Kind: 53 },
  Click_SysTypeIndex: { rep_TypeIndex: 1004 },
  MaterialInfoDetailRep: { rep_Kind: 101 },
  MaterialSaveCheck: { rep_Kind: 101 },

  UpLoadMaterialPic: { slot: 0 },
  UpLoadMaterialPic2: { slot: 1 },
  UpLoadOrganLpPic: { slot: 0 },
  UpLoadOrganLpPic2: { slot: 1 },
  UpLoadOrganRbPic: { slot: 0 },
  UpLoadOrganRbPic2: { slot: 1 },

  BackPathIntoStorage_ListRep: bills('mak_Stock', '890002'),
  BackPathIntoStorage2_ListRep: bills('mak_Stock', '890002', 2),
  BackPathRePairStorage_ListRep: bills('mak_Stock', '890003'),
  BackPathRePairStorage2_ListRep: bills('mak_Stock', '890003', 2),
  CashBankDump_ListRep: bills('fin_Finance', '5004'),
  CashCharge_ListRep: bills('fin_Finance', '5002'),
  CustomerOrder3_ListRep: { rep_kind: 890003 },
  CustomerOrder_ListRep: { rep_kind: 1000 },
  CustomerSale3_ListRep: bills('sto_Stock', '6020, 6021'),
  CustomerSale_ListRep: bills('sto_Stock', '1003'),
  DepotAllot2BillDetailRep: { ...bills('sto_Stock', '3905'), state: 'FApproveStateShort' },
  DepotAllotBillDetailRep: { ...bills('sto_Stock', '1127'), state: 'FApproveStateShort' },
  Init_CashBank_ListRep: bills('fin_Init', '5010'),
  Init_ProfitAndLoss2_ListRep: bills('sto_Stock', '3907'),
  Init_ProfitAndLoss_ListRep: bills('sto_Stock', '1124'),
  OtherPayment_ListRep: bills('fin_Finance', '5007'),
  OtherReceipt_ListRep: bills('fin_Finance', '5008'),
  OutSourceRecGoods_ListRep: { rep_kind: 1129, rep_MaterialCode: '' },
  OutSourceRetrnGoods_ListRep: { rep_kind: 1130, rep_MaterialCode: '' },
  Payment_ListRep: bills('fin_Finance', '5000'),
  PurchasingRetStorage2_ListRep: bills('sto_Stock', '3904'),
  PurchasingStorage2_ListRep: bills('sto_Stock', '3903'),
  PurchasingStorage_ListRep: bills('sto_Stock', '1152700'),
  Receipt_ListRep: bills('fin_Finance', '5001'),
  StoreAllotBill_ListRep: bills('sto_Stock', '1127'),

  CustomerOrderBillDetailRep: lines('sal_order', '1000'),
  CustomerOrderBill2DetailRep: lines('sal_order', '1003'),
  CustomerOrderBill2DetailSum: lines('sal_order', '1003'),
  CustomerOrderDetailRep: lines('sal_order', '1000'),
  CustomerSaleBillDetailRep: lines('sto_Stock', '1003'),
  CustomerSaleBill2DetailRep: lines('sto_Stock', '3923'),
  CustomerSaleBill2DetailSum: lines('sto_Stock', '3923'),
  CustomerSaleDetailRep: lines('sto_Stock', '1003'),
  CustomerSaleReturnBillDetailRep: lines('sto_Stock', '1004'),
  CustomerSaleReturn2DetailRep: lines('sto_Stock', '3924'),
  CustomerSaleReturn2DetailSum: lines('sto_Stock', '3924'),
  CustomerSaleReturnDetailRep: lines('sto_Stock', '1004'),

  CashBankDumpDetailRep: { kind: 5004 },
  CashChargeDetailRep: { kind: 5002 },
  Init_AccountCurrentDetailRep: { kind: 5011 },
  Init_CashBankDetailRep: { kind: 5010 },
  OtherPaymentDetailRep: { kind: 5007 },
  OtherReceiptDetailRep: { kind: 5008 },
  PaymentDetailRep: { kind: 5000 },
  ReceiptDetailRep: { kind: 5001 },

  CustomerOrderBillExecute2Rep: { groups: 'FFormKey' },
  CustomerOrderBillExecute3Rep: { groups: 'FPartyKey, FMaterialKey' },
  CustomerOrderBillExecute4Rep: { groups: 'FPartyKey' },
  CustomerOrderBillExecute5Rep: { groups: 'FMaterialKey' },
  CustomerOrderBill_MaterialQh2Rep: { groups: 'FBillDate, FPartyKey, FMaterialCode, FColorName' },
  CustomerOrderBill_MaterialQhDetailRep: { groups: 'FColorName' },
  CustomerSaleAndReturnRep: { groups: 'FBillDate' },
  CustomerSaleAndReturn2Rep: { groups: 'FColorName, FSizeName' },
  CustomerMaterial2NetSaleRep: { groups: 'FPartyKey', stock: 'FGoodsTimes' },
  CustomerMaterial2DetailNetSaleRep: { groups: 'FMaterialKey, FColorName, FSizeName', stock: 'FStockNum' },
  RawMaterialSaleDetailRep: bills('sto_Stock', '6020'),
  RawMaterialSaleDetailSum: bills('sto_Stock', '6020'),
  RawMaterialSaleReturnDetailRep: bills('sto_Stock', '6021'),
  RawMaterialSaleReturnDetailSum: bills('sto_Stock', '6021'),
  LegacyPurchaseReturnRep: { kinds: '6002' },
  LegacySupplierPriceRep: { kinds: '3903, 6001' },

  BackPathIntoStorage2DetailRep: bills('mak_Stock', '890002', 2),
  BackPathIntoStorageDetailRep: bills('mak_Stock', '890002'),
  BackPathRePairStorage2DetailRep: bills('mak_Stock', '890003', 2),
  BackPathRePairStorageDetailRep: bills('mak_Stock', '890003'),
  Init_ProfitAndLoss2DetailRep: bills('sto_Stock', '3907'),
  Init_ProfitAndLossDetailRep: bills('sto_Stock', '1124'),
  OutSourceRecGoodsDetailRep: bills('sto_Stock', '1129'),
  OutSourceRetrnGoodsDetailRep: bills('sto_Stock', '1130'),
  PurchasingRetStorage2DetailRep: bills('sto_Stock', '3904'),
  PurchasingStorage2DetailRep: bills('sto_Stock', '3903'),
  PurchasingStorageDetailRep: bills('sto_Stock', '1152700'),
  VirtualInventoryRep: { by: 'FMaterialCode' },
  VirtualInventoryColorRep: { by: 'FMaterialCode, FColorName' },

  CustomerOrder3DetailRep: bills('sal_order', '890003'),
  PurchasingOrder3DetailRep: bills('pur_Order', '5020100'),
  PurchasingStorage3DetailRep: bills('sto_Stock', '6001, 6002'),
  GetPurchasing3Price: { kind: 6001, column: 'FRefPrice01' },
  GetPurchasingRet3Price: { kind: 6001, column: 'FRefPrice01' },
  GetSale3Price: { kind: 6020, column: 'FRefPrice02' },

  CustomerOrder_AntiClose: { closed: 2 },
  CustomerOrder_Close: { closed: 1 },
  BackPathIntoStorage_StockList_KH: { lines: 'mak_StockList' },
  BackPathRePairStorage_StockList_KH: { lines: 'mak_StockList_KH' },

  GetOrderMaterialWithPrice: prices('sal_order', '1000, 1003', 'FSalePrice02'),
  GetPurchasingStorage2WithPrice: prices('sto_Stock', '3903, 1152700', 'FRefPrice01'),
  GetSaleMaterialWithPrice: prices('sto_Stock', '1003, 3923', 'FSalePrice02'),
  GetSaleRetMaterialWithPrice: prices('sto_Stock', '1003, 3923', 'FSalePrice02'),
  Init_ProfitAndLossWithPrice: prices('sto_Stock', '0', 'FRefPrice01'),
}

/**
 * slice(0, -4) takes off ".sql", so sqlFiles() has to give names with that ending. The keys are in
 * lower case, and two files whose names differ just in case would fall on one key, where the later
 * one stays.
 */
const files = new Map(
  sqlFiles().map((file) => [file.slice(0, -4).toLowerCase(), statementsOf(readText(`sql/${file}`))]),
)

/**
 * The shared names come after the files' own, and in a Map a later entry replaces an earlier one,
 * so a name found in both goes to the shared text. Keys of `shared` must be in lower case, since
 * they are compared with the lower-case file names. A name must be spelled in `constants` exactly
 * as in `shared`, because it is looked up before it is lowered; a difference in case would quietly
 * give no constants. A shared file doesn't answer to its own name: "approve" isn't found,
 * Receipt_Aprover is.
 */
const definitions = new Map<string, NamedSql>([
  ...[...files]
    .filter(([name]) => !(name in shared))
    .map(([name, statements]) => [name, { statements, constants: {} }] as const),
  ...Object.entries(shared).flatMap(([file, names]) =>
    names
      .trim()
      .split(/\s+/)
      .map(
        (name) =>
          [
            name.toLowerCase(),
            { statements: files.get(file) ?? missing(file), constants: constants[name] ?? {} },
          ] as const,
      ),
  ),
])

/**
 * Cuts by lines and not by SQL grammar, so the files must end each statement with a semicolon at
 * the end of a line. One followed by a comment on the same line doesn't end it.
 */
function statementsOf(text: string): string[] {
  // Comment lines go first, or a semicolon at the end of one would cut the text there. From the
  // lines "select 1;", "-- note;" and "select ';' as x;" come two statements, since the semicolon
  // inside the quotes isn't at a line's end. The empty rest after the last one is filtered out. A
  // file of nothing but comments gives an empty list, which still counts as a file that was found.
  return text
    .replace(/^\s*--.*$/gm, '')
    .split(/;\s*$/m)
    .map((part) => part.trim())
    .filter(Boolean)
}

function missing(file: string): never {
  // Runs while the lookup is being built, so a shared entry without its file stops the module from
  // loading instead of failing at some later request. The return type never lets the call stand
  // behind ?? without widening the type of the statements.
  throw new Error(`practice-server/sql/${file}.sql is missing`)
}

/** Finds a file whatever the case and the ending of its name: clients send several names in two spellings. */
export function findSql(file: string): NamedSql | undefined {
  // The name is lowered just as the keys were, so "Receipt_Aprover.Sql" and "receipt_aprover" both
  // reach the approve text. An unknown name gives undefined, and the caller decides whether to
  // refuse it or try findSummed().
  return definitions.get(file.replace(/\.sql$/i, '').toLowerCase())
}

/** The list whose totals a "...Sum" file without a text of its own gives. */
export function findSummed(file: string): NamedSql {
  // "CustomerSale_ListSum.sql" becomes "CustomerSale_ListRep" and is looked up under that name. A
  // name that doesn't end in Sum leaves `found` false, and a list that doesn't exist leaves it
  // undefined; both are refused below. A text of the Sum name itself isn't looked for here, though
  // some exist, such as CustomerDetailAccountSum, so findSql() has to be tried first.
  const found = /sum(\.sql)?$/i.test(file) && findSql(file.replace(/sum(\.sql)?$/i, 'Rep'))
  // Names the file as the client wrote it, not the list that was looked up. Unlike missing(), this
  // happens per request.
  if (!found) throw new Refusal(`服务器没有文件 ${file}`)
  // The list's own entry with its constants, so totals are taken over the same table and kinds as
  // the rows: sto_Stock and 1003 for CustomerSale_ListSum. The adding up is left to the caller.
  return found
}
