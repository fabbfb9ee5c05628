// What the clients write, column by column. A change set that names another column is refused,
// so a misspelt column in a screen shows at once.
interface Columns {
  text?: string
  number?: string
  date?: string
}
/**
 * The key stands apart from the lists because columnsOf adds it by itself, as the first column and
 * of type text.
 */
interface Table extends Columns {
  key: string
}
export type ColumnType = 'text' | 'number' | 'date'

const author = { text: 'FUpbuilderKey FUpbuilder FUpbuildIP FUpbuilderIP', date: 'FUpbuildTime' }

/**
 * Shared by sto_StockList and sal_orderList. FFormKey leads to the header of the bill, FMasterKey
 * to the row of the style that a colour and size belong to; the row editions in seed/bills.ts
 * leave FMasterKey out.
 */
const goodsLine = {
  text: `FFormKey FMasterKey FMaterialKey FColorKey FSizeKey FCalcuItem01 FCalcuItem02 FCalcuItem05 FSpec FOrganKey
    FOrgan1Key FOrgan2Key FSupplierKey FSoFormKey FOrderTime FAccountFlag FTempText01 FMUnit FRemark`,
  number: 'FNum FOriginalPrice FDiscount FPrice FUnitPrice FMoney',
}
/**
 * One row for a whole style within a bill, hence no colour, size or FMasterKey. The cells of the
 * grid carry the FKey of this row as their FMasterKey.
 */
const styleLine = {
  text: 'FFormKey FMaterialKey FMUnit FRemark',
  number: 'FNum FOriginalPrice FDiscount FPrice FUnitPrice FMoney',
}
/**
 * Has no prices or money. The seed code therefore leaves those columns out for mak_Stock bills and
 * repeats the stores, FOrgan1Key and FOrgan2Key, on the lines.
 */
const workshopLine = {
  text: `FFormKey FMasterKey FMaterialKey FColorKey FSizeKey FMUnit FRemark FOrganKey FOrgan1Key FOrgan2Key
    FCommonText02 FPcTechnic FTempText01`,
  number: 'FNum FWJNum',
}

/**
 * The calls below run while the module loads. The function table is hoisted and may stand further
 * down, but the shared parts are constants and have to be declared above this line. Names are
 * looked up exactly as spelt here, capitals included, as in Bas_RList.
 */
export const tables: Record<string, Table> = {
  sto_Stock: table('FFormKey', author, {
    text: `FCode FRemark FOrganKey FOrgan1Key FOrgan2Key FRecvAccKey FPayAccKey FHandlerKey FTRMan FLinkMan FTel FFax
      FDeliveryAddr FCopyBillMen FPorterMen`,
    number: 'FKind FTotalNum FTotalNum02 FTotalMoney FOtherMoney FOddMoney FRecvMoney FPayMoney',
    date: 'FFormDate',
  }),
  sto_StockList: table('FKey', goodsLine, {
    text: 'FuseUnit',
    number: `FNum_01 FNum_02 FNum_03 FNum_04 FNum_05 FNum_06 FNum_07 FNum_08 FNum_09 FNum_10 FNum00 FNum02 FuseNum
      FuseNum000 FUseNum002 FTempNum00 FExRatio FUsePrice FMoney002`,
  }),
  sto_StockList_KH: table('FKey', styleLine, { text: 'FSoFormKey FOrdMasterKey' }),
  sal_order: table('FFormKey', author, {
    text: `FCode FRemark FOrganKey FDepotKey FDepotName FDepotCode FTracer FHandlerKey FLinkMan FTel FDeliveryAddr
      FText04`,
    number: 'FKind FTotalNum FTotalPieceNum FTotalMoney FOddMoney FOtherMoney FYSMoney FYS2Money FClosed',
    date: 'FFormDate FDeliveryDate',
  }),
  sal_orderList: table('FKey', goodsLine, { number: 'FPieceNum' }),
  sal_orderList_KH: table('FKey', styleLine),
  pur_Order: table('FFormKey', author, {
    text: 'FCode FRemark FOrganKey FTracer',
    number: 'FKind FTotalNum FTotalMoney',
    date: 'FFormDate',
  }),
  pur_OrderList: table('FKey', {
    text: 'FFormKey FMaterialKey FSpec FCalcuItem02 FCalcuItem05 FMUnit FRemark',
    number: 'FNum FPieceNum FPrice FMoney',
  }),
  fin_Finance: table('FFormKey', author, {
    text: `FCode FRemark FOrganKey FOrgan1Key FOrgan2Key FOrgan3Key FOrgan4Key FText01 FHandlerKey FTRMan FTRManKey
      FMan01 FMan02`,
    number: 'FKind FTotalMoney FOddMoney',
    date: 'FFormDate',
  }),
  fin_FinanceList: table('FKey', { text: 'FFormKey FItemName FItemType FRemark', number: 'FMoney' }),
  fin_Init: table('FFormKey', author, {
    text: 'FCode FRemark FYearKey FSeasonKey FMan01 FMan02',
    number: 'FKind FTotalMoney',
    date: 'FFormDate',
  }),
  fin_InitList: table('FKey', {
    text: 'FFormKey FOrganKey FTRMan FHandlerKey FRemark',
    number: 'FMoney FARMoney FAPMoney',
  }),
  mak_Stock: table('FFormKey', author, {
    text: 'FCode FRemark FOrganKey FOrgan1Key FOrgan2Key',
    number: 'FKind FTypeIndex FTotalNum',
    date: 'FFormDate',
  }),
  mak_StockList: table('FKey', workshopLine),
  mak_StockList_KH: table('FKey', workshopLine),
  mak_StockList_KHNew: table('FKey', workshopLine),
  com_BillInfo: table('FKey', {
    text: 'FFormKey FApproverKey FApprover',
    number: 'FApproveState',
    date: 'FApproveTime',
  }),
  com_SMInputList: table('FKey', {
    text: 'FFormKey FMasterKey FMaterialKey FColorKey FSizeKey',
    number: 'FNum',
  }),
  com_SettleList: table('FKey', { text: 'FMasterKey FOrganKey FRemark', number: 'FMoney' }),
  com_AttachFiles: table('FKey', author, {
    text: 'FMasterKey FCaption FRFileName FMd5 FRemark',
    number: 'FFileSize',
  }),
  com_Details: table('FKey', { text: 'FMasterKey FIndex', number: 'FType' }),
  sys_Logger: table('FKey', {
    text: 'FINfoKey FINfoCode FModuleFuncIndex FType FMsg FUserKey FUserName',
    date: 'FTime',
  }),
  yun_Print: table('FKey', {
    text: 'FFormKey FModuleIndex FRemark FIPadID FUserKey',
    date: 'FCreateTime',
  }),
  bas_Items: table('FKey', author, { text: 'FCode FName FPyName', number: 'FKind FIsDeleted FClosed' }),
  bas_Organ: table('FKey', author, {
    text: `FCode FName FPyName FLvlCode FRemark FDeptKey FDeptName FParentKey FAccBank FAccNO FBit`,
    number: 'FKind FIsDeleted FOrderBillFlag FLevelIndex FIsIndependentStore',
  }),
  bas_Depot: table('FKey', { text: 'FMasterKey', number: 'FAllowNegative FIsDeleted' }),
  bas_BRUDetail: table('FKey', {
    text: 'FMasterKey FLinkMan FLinkTel FOfficeAddr FAreaKey FTRManKey',
    date: 'FUpbuildTime',
  }),
  bas_BRCooperation: table('FKey', { text: 'FMasterKey', number: 'FCreditLimit', date: 'FDate' }),
  bas_RLegalPerson: table('FKey', {
    text: `FMasterKey FName FSex FJob FJobDesc FNativePlace FIdCardNO FHomeAddr FRemark`,
    date: 'FBirthDay',
  }),
  bas_BRLicence: table('FKey', { text: 'FMasterKey FBusinessLicense' }),
  bas_DeliveryAddr: table('FKey', { text: 'FMasterKey FLinkMan FTel FAddr' }),
  bas_Material: table('FKey', author, {
    text: `FCode FName FPyName FCode00 FUnit FSexTypeIndex FBKindKey FSKindKey FYearKey FSeasonKey FBrandKey FDesignManKey
      FRemark`,
    number: `FKind FRefPrice01 FRefPrice02 FPrice02 FPrice03 FPrice04 FPrice10 FPrice20 FSalePrice01 FSalePrice02
      FSalePrice03 FSalePrice04 FDiscount02 FMaxStock FMinStock FSupplierControl FClosed FIsDeleted`,
  }),
  Bas_RList: table('FKey', {
    text: 'FMasterKey FItemKey',
    number: 'FKind FisNoUsing FIsDeleted FClosed',
  }),
}

// Kept by the server alone: no change set reaches them.
const serverTables: Record<string, Table> = {
  sys_User: table('FKey', {
    text: `FCode FName FPass FStaffKey FAlias FSignature FDeptName FGoveFace FNation FEmail FMobile FPicPath`,
    number: 'FRoleType FIsView',
    date: 'FBirthDay',
  }),
  sys_UserRight: table('FKey', { text: 'FUserKey', number: 'FModuleNum FRightIndex' }),
  bas_Staff: table('FKey', { text: 'FCode FName FPyName', number: 'FIsDeleted' }),
  sys_Parameter: table('FParaCode', { text: 'FName', number: 'FValue' }),
  sys_BillDefault: table('FKey', { text: 'FUserKey FFieldName FOrganKey FRemark', number: 'FConfigId' }),
  sys_Type: table('FKey', { text: 'FCaption', number: 'FCatalogIndex FTypeIndex' }),
  sys_CodeRule: table('FId', { text: 'FPrefix', number: 'FAutoCode FWithDate FNext' }),
  sys_Company: table('FKey', { text: 'FName FFullName FCOName' }),
  bas_SizeGroup: table('FKey', { text: 'FSizeGroupKey FSNCode FSizeKey' }),
  bas_SmallKind: table('FKey', { text: 'FBKindKey FSizeGroupKey' }),
  bas_UseUnit: table('FKey', { text: 'FUseUnit', number: 'FExRatio' }),
  bas_Picture: table('FKey', { text: 'FMasterKey FFile', number: 'FSlot' }),
  // FStep: plan (to be cut), issue (cut pieces handed to the sewers), sew (handed back by them).
  mak_Work: table('FKey', {
    text: 'FStep FOrganKey FMaterialKey FColorKey FSizeKey',
    number: 'FNum',
    date: 'FFormDate',
  }),
  mak_Cutting: table('FKey', {
    text: 'FOrganKey FBedOrder FMaterialKey FColorKey FSizeKey',
    number: 'FNum',
    date: 'FFormDate',
  }),
}

function table(key: string, ...parts: Columns[]): Table {
  // A part without the type adds an empty string, which leaves stray blanks: the dates of
  // bas_Items become 'FUpbuildTime ' with a trailing space. The function words drops them.
  const join = (type: ColumnType) => parts.map((part) => part[type] ?? '').join(' ')
  return { key, text: join('text'), number: join('number'), date: join('date') }
}

/**
 * Splitting an empty string gives one empty word, not none; the filter removes it, so a table
 * without dates gets no nameless column. Any white space parts the names, so a list may run over a
 * line break.
 */
function words(text = ''): string[] {
  return text.split(/\s+/).filter(Boolean)
}

/**
 * Gives the columns in a fixed order: key, texts, numbers, dates. A name listed twice keeps its
 * first place but takes the later type, as entries of a map do.
 */
export function columnsOf(table: Table): Map<string, ColumnType> {
  const columns = new Map<string, ColumnType>([[table.key, 'text']])
  for (const type of ['text', 'number', 'date'] as const) {
    for (const name of words(table[type])) columns.set(name, type)
  }
  return columns
}

/**
 * NOCASE makes comparisons, sorting and the primary key ignore the case of ASCII letters, so two
 * keys that differ only in case collide. Dates are plain text, which sorts by time as long as they
 * are written like '2020-01-01 00:00:00'.
 */
const sqlTypes = { text: 'TEXT COLLATE NOCASE', number: 'NUMERIC', date: 'TEXT' }

/**
 * Returns one script for a database that has none of these tables yet, as CREATE TABLE without IF
 * NOT EXISTS fails on an existing name. A table named in both records would take its columns from
 * serverTables, which is spread last.
 */
export function createTables(): string {
  return Object.entries({ ...tables, ...serverTables })
    .map(([name, table]) => {
      // SQLite lets a text primary key be NULL unless told otherwise, hence NOT NULL. For
      // sys_Parameter the first column reads FParaCode TEXT COLLATE NOCASE PRIMARY KEY NOT NULL.
      const columns = [...columnsOf(table)].map(
        ([column, type]) => `${column} ${sqlTypes[type]}${column === table.key ? ' PRIMARY KEY NOT NULL' : ''}`,
      )
      // Children are looked up by their parent, so these columns get an index: sto_StockList has
      // two, sto_StockList_FFormKey and sto_StockList_FMasterKey. In a header FFormKey is the key,
      // which SQLite indexes anyway, and is missing from the text list.
      const links = words(table.text).filter((column) => /^(FFormKey|FMasterKey)$/.test(column))
      return [
        `CREATE TABLE ${name} (${columns.join(', ')});`,
        ...links.map((column) => `CREATE INDEX ${name}_${column} ON ${name} (${column});`),
      ].join('\n')
    })
    .join('\n')
}

// The families of bills keep their headers and lines in tables of different columns.
// These views lay them over each other: every column of every family, NULL where one has none.
const unions: Record<string, string[]> = {
  v_head: ['sto_Stock', 'sal_order', 'pur_Order', 'fin_Finance', 'fin_Init', 'mak_Stock'],
  v_goods_line: ['sto_StockList', 'sal_orderList', 'pur_OrderList', 'mak_StockList', 'mak_StockList_KHNew'],
  v_style_line: ['sto_StockList_KH', 'sal_orderList_KH', 'mak_StockList_KH', 'mak_StockList'],
}

export function createUnions(): string {
  // A member has to be a name in tables, not in serverTables. The cast hides an unknown one from
  // the compiler, and columnsOf would fail on undefined.
  const columns = (member: string) => columnsOf(tables[member] as Table)
  return Object.entries(unions)
    .map(([view, members]) => {
      // UNION ALL matches columns by position, not by name, so the selects of a view must list the
      // same names in the same order. This map sets that order: a column stands where the first
      // member that has it put it.
      const all = new Map(members.flatMap((member) => [...columns(member)]))
      const selects = members.map((member) => {
        const own = columns(member)
        // v_head asks pur_Order for FClosed, which it lacks, and gets CAST(NULL AS NUMERIC) AS
        // FClosed. The cast keeps the type of the column known.
        const list = [...all].map(([column, type]) =>
          own.has(column) ? column : `CAST(NULL AS ${type === 'number' ? 'NUMERIC' : 'TEXT'}) AS ${column}`,
        )
        // FTable tells the families apart. rowid, which SQLite keeps beside a text key, numbers
        // the rows within one table; the same number can occur in several members, so FSorted
        // identifies a row only together with FTable.
        return `SELECT '${member}' AS FTable, rowid AS FSorted, ${list.join(', ')} FROM ${member}`
      })
      return `CREATE VIEW ${view} AS ${selects.join(' UNION ALL ')};`
    })
    .join('\n')
}
