import { readdirSync, readFileSync } from 'node:fs'
import { Refusal, type Parameters } from './dialect'

export interface NamedSql { statements: string[]; constants: Parameters }

// Each SQL file that a client names is a file of that name under sql/, or one of those that share a file: the key is
// the shared file, the value the names it answers.
const shared: Record<string, string> = {
  'approve': `
    BackPathIntoStorage2_Aprover BackPathIntoStorage_Aprover BackPathRePairStorage2_Aprover
    BackPathRePairStorage_Aprover CashBankDump_Aprover CashCharge_Aprover CustomerOrder3_Approver CustomerOrder_Aprove
    CustomerSale2_Aprove CustomerSale3_Approver CustomerSale_Aprove CustomerSaleReturn2_Aprove
    CustomerSaleReturn3_Approver CustomerSaleReturn_Aprove Init_AccountCurrent_Aprover Init_CashBank_Aprover
    Init_ProfitAndLoss2_Aprover Init_ProfitAndLoss_Aprover OtherPayment_Aprover OtherReceipt_Aprover
    OutSourceRecGoods_Aprover OutSourceRetrnGoods_Aprover Payment_Aprover PurchasingOrder3_Approver
    PurchasingRetStorage2_Approver PurchasingReturnStorage3_Approver PurchasingStorage2_Approver
    PurchasingStorage3_Approver PurchasingStorage_Approver Receipt_Aprover StoreAllot2Bill_Aprover
    StoreAllotBill_Aprover`,
  'unapprove': `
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
  'nothing': `
    CheckTableFieldState MakeMaterialBarCode UpdateSzieColorPurStoreBillMasterKey UpdateSzieColorSaleBillMasterKey
    UpdateTableStructure UpdateTableStructureEx`,
  'organ-list': `
    Account AccBankList Area BankList Click_Bank Click_FOpeningAccBank Click_SecProcessry Customer DepartMent OrganInfoList
    OutFactory ProduceCenter Store Supplier`,
  'item-list': 'BaseItemList Color GetItems GetSmallKindList Size Units',
}

// What a shared file is told beside the client's own parameters.
const constants: Record<string, Parameters> = {
  ...organs({
    Account: 'ZH', AccBankList: 'ZH', Area: 'QYGL', BankList: 'YH', Click_Bank: 'YH', Click_FOpeningAccBank: 'ZH',
    Click_SecProcessry: 'ECGY', Customer: 'KH', DepartMent: 'BM', OutFactory: 'WX', ProduceCenter: 'SCZX', Store: 'CK',
    Supplier: 'GYS',
  }),
  Color: { rep_Kind: 51 },
  GetItems: { rep_Kind: 80 },
  GetSmallKindList: { rep_Kind: 54 },
  Size: { rep_Kind: 50 },
  Units: { rep_Kind: 52 },
}

function organs(kinds: Record<string, string>): Record<string, Parameters> {
  return Object.fromEntries(Object.entries(kinds).map(([name, kind]) => [name, { rep_OrganKind: `'${kind}'` }]))
}

const folder = new URL('./sql/', import.meta.url)
const files = new Map(readdirSync(folder).filter((file) => file.endsWith('.sql')).map((file) =>
  [file.slice(0, -4).toLowerCase(), statementsOf(readFileSync(new URL(file, folder), 'utf8'))]))

const definitions = new Map<string, NamedSql>([
  ...[...files].map(([name, statements]) => [name, { statements, constants: {} }] as const),
  ...Object.entries(shared).flatMap(([file, names]) => names.trim().split(/\s+/).map((name) =>
    [name.toLowerCase(), { statements: files.get(file) ?? missing(file), constants: constants[name] ?? {} }] as const)),
])

function statementsOf(text: string): string[] {
  return text.replace(/^\s*--.*$/gm, '').split(/;\s*$/m).map((part) => part.trim()).filter(Boolean)
}

function missing(file: string): never {
  throw new Error(`practice-server/sql/${file}.sql is missing`)
}

/** Finds a file whatever the case and the ending of its name: clients send several names in two spellings. */
export function findSql(file: string): NamedSql | undefined {
  return definitions.get(file.replace(/\.sql$/i, '').toLowerCase())
}

/** The list whose totals a "...Sum" file without a text of its own gives. */
export function findSummed(file: string): NamedSql {
  const found = /sum(\.sql)?$/i.test(file) && findSql(file.replace(/sum(\.sql)?$/i, 'Rep'))
  if (!found) throw new Refusal(`服务器没有文件 ${file}`)
  return found
}
