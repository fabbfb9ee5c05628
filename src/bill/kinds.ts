/**
 * Every kind of business bill: what names it towards the server, the printer and the share service. A kind's
 * number is unique within its header table only, so kinds are told apart by the names here.
 */
export interface BillKind {
  /** `FKind` of the header record. */
  kind: string
  /**
   * Not unique: `customerReturn` and `goodsReturn` are both 退货单. It may also differ from the name
   * in `printSettings`: `goodsReceipt` is 收货单 here and 外发收货单 there.
   */
  title: string
  /** Guards every right on the bill; any one of several suffices, the first is the one written. */
  modules: readonly [number, ...number[]]
  /** The entry screen, and the parameter by which it opens a stored bill. */
  entry: string
  /**
   * `kind()` fills in `FFormKey` where an entry names none, so an entry whose screen reads
   * `formKey` has to say so, directly or through a shared constant such as `finance`.
   */
  opensBy: 'FFormKey' | 'formKey'
  /**
   * Several kinds may share one: `payment`, `bankOpening` and `currentOpening` all have `FKD`, so
   * a kind can't be found again from it.
   */
  printKind: string
  /**
   * `name` is undefined for kinds that give no `printName`, such as `receipt`; whoever reads it
   * must allow for that.
   */
  printSettings: { route: string; name?: string }
  /** Rule of its bill numbers. */
  codeRule: string
  /** A key of the account set's `ShareModule`, or a position in its `FModuleIndex`. */
  share?: string | number
  /** SQL files, without their ending. */
  audit: string
  /**
   * Built from the same stem as `audit`, so the two stay a pair: `CustomerSaleReturn_Aprove` goes
   * with `CustomerSaleReturn_AntiAprove`.
   */
  unaudit: string
  /**
   * May belong to several kinds at once: `shipment`, `customerReturn`, `shipment2` and
   * `customerReturn2` all delete with `CustomerSale_Delete`, so a change to that file reaches all
   * four.
   */
  remove: string
  /** Written to the operation log where that isn't the bill's own module. */
  logModule?: string
}

/**
 * What an entry may leave out. `printName` and `settings` are no fields of `BillKind`; `kind()`
 * folds them into `printSettings`. The picked ones reach the result under their own names, so a
 * new optional field of `BillKind` has to be added to the `Pick` before an entry can set it.
 */
type Rest = Partial<Pick<BillKind, 'share' | 'logModule' | 'opensBy'>> & { printName?: string; settings?: string }

/**
 * The route for entries without `settings` of their own, such as the customer orders and
 * production receipts.
 */
const goodsSettings = '/pages-devovi/print/printSetting'

/**
 * Builds one entry from its positions. Both pairs of neighbours, number and title, print kind and
 * code rule, are plain strings, so the compiler doesn't notice when they are swapped. For
 * `productionReceipt`, `['KHDD1', 'CJSCRKD']` gives the print kind `KHDD1` and the code rule
 * `CJSCRKD`.
 */
function kind(
  number: string,
  title: string,
  modules: BillKind['modules'],
  entry: string,
  [printKind, codeRule]: [string, string],
  [audit, unaudit, remove]: [string, string, string],
  { printName, settings = goodsSettings, opensBy = 'FFormKey', ...rest }: Rest = {},
): BillKind {
  // The key `name` is there even without a `printName`, with undefined as its value.
  const printSettings = { route: settings, name: printName }
  const named = { kind: number, title, modules, entry, opensBy, printKind, printSettings, codeRule }
  // By its type, `rest` holds at most `share` and `logModule`, since the other options were taken
  // out above, so spreading it last overwrites nothing. An option that wasn't given stays absent:
  // `payment` has no `share` key at all.
  return { ...named, audit, unaudit, remove, ...rest }
}

/** Audit, un-audit and delete file of a family; the endings differ from family to family. */
const files =
  (audit: string, unaudit: string, remove = '_Delete') =>
  (stem: string, removeStem = stem): [string, string, string] => [stem + audit, stem + unaudit, removeStem + remove]
/**
 * These four differ by single letters and all return the same type, so a wrong choice compiles and
 * names other files. Here both endings have one "p": `CustomerOrder_Aprove` and
 * `CustomerOrder_AntiAprove`.
 */
const aprove = files('_Aprove', '_AntiAprove')
/**
 * One "p" for the audit, two for taking it back: `Receipt_Aprover`, but `Receipt_AntiApprover`.
 */
const aprover = files('_Aprover', '_AntiApprover')
/**
 * Two in both: `CustomerSale3_Approver` and `CustomerSale3_AntiApprover`.
 */
const approver = files('_Approver', '_AntiApprover')
/**
 * One in both, and the only family with its own delete ending: `StoreAllotBill_Del_Check`.
 */
const allot = files('_Aprover', '_AntiAprover', '_Del_Check')

/**
 * `as const` keeps `opensBy` the literal `'formKey'`. Without it the type would widen to string,
 * and `kind()` would refuse the object.
 */
const finance = { opensBy: 'formKey', settings: '/pages-devovi/print/printSaleSetting' } as const
const fineCode = { opensBy: 'formKey', settings: '/pages-devovi/print/printCGRKSetting' } as const
/**
 * Serves `purchaseOrder` as well as `customerOrder3`, so a new route here changes both.
 */
const orders3 = { opensBy: 'formKey', settings: '/pages-devovi/print/printCGDSetting' } as const
const processing = { opensBy: 'formKey', settings: '/pages-devovi/print/printWFSetting' } as const
/**
 * Has no `opensBy`, so the transfers open by the default `FFormKey`; with only a plain string in
 * it, it needs no `as const`.
 */
const allotSettings = { settings: '/pages-bill/allot/print_allot_setting' }
/**
 * Shared by the profit and loss bills and the opening stock, which also have their entry screens
 * in common.
 */
const profitLossSettings = { settings: '/pages-bill/profitLossBill/print_profit_loss_setting' }
const endSectionSettings = { settings: '/pages-bill/endSection/print_end_section_setting' }

const sale = '/pages-devovi/sale'
/**
 * Prefixes the entry screens, and the print settings of `expense` and `depositSlip`. The settings
 * constants above spell their routes out, so changing this alone leaves them behind.
 */
const bills = '/pages-bill'

/**
 * Look kinds up by key, never by number or screen: `1003` is both `customerOrder2` and `shipment`,
 * and `890003` stands three times. `satisfies` checks each entry yet keeps the exact keys, so a
 * misspelled one is a compile error; an annotation as `Record<string, BillKind>` would accept any
 * string.
 */
export const billKinds = {
  customerOrder: kind(
    '1000',
    '客户订单',
    [12040113],
    `${sale}/add_customer_order_list`,
    ['KHDD1', 'KHDD'],
    aprove('CustomerOrder'),
    { share: 'khdd', logModule: '22011406', printName: '客户订单' },
  ),
  customerOrder2: kind(
    '1003',
    '客户订单2',
    [46050001],
    `${sale}/add_customer_order_list2`,
    ['KHDD2', 'KHDD'],
    aprove('CustomerOrder'),
    { share: 'khdd2', logModule: '22011406', printName: '客户订单2' },
  ),
  shipment: kind('1003', '发货单', [12042214], `${sale}/add_invoice_list`, ['FHD1', 'khfhd'], aprove('CustomerSale'), {
    share: 'khfhd',
    printName: '发货单',
  }),
  customerReturn: kind(
    '1004',
    '退货单',
    [12042313],
    `${sale}/add_invoice_list`,
    ['THD1', 'khthd'],
    aprove('CustomerSaleReturn', 'CustomerSale'),
    { share: 'khthd', printName: '退货单' },
  ),
  shipment2: kind(
    '3923',
    '发货单2',
    [23016706],
    `${sale}/add_invoice_list2`,
    ['FHD2', 'WPXSD'],
    aprove('CustomerSale2', 'CustomerSale'),
    { share: 'khfhd2', logModule: '22010601', printName: '发货单' },
  ),
  customerReturn2: kind(
    '3924',
    '退货单2',
    [12046607],
    `${sale}/add_invoice_list2`,
    ['THD2', 'STH'],
    aprove('CustomerSaleReturn2', 'CustomerSale'),
    { share: 'khthd2', logModule: '22010701', printName: '退货单' },
  ),

  receipt: kind('5001', '收款单', [14020801], `${bills}/receipt/add_receipt`, ['SKD', 'SKD'], aprover('Receipt'), {
    ...finance,
    share: 'skd',
  }),
  otherReceipt: kind(
    '5008',
    '其它应收款单',
    [14021501],
    `${bills}/otherReceipt/add_other_receipt`,
    ['QTYSKD', 'QTYSK'],
    aprover('OtherReceipt'),
    { ...finance, share: 'qtysk' },
  ),
  payment: kind(
    '5000',
    '付款单',
    [14020701],
    `${bills}/payment/add_payment`,
    ['FKD', 'FKD'],
    aprover('Payment'),
    finance,
  ),
  otherPayment: kind(
    '5007',
    '其它应付款单',
    [14021401],
    `${bills}/otherPayment/add_other_payment`,
    ['QTYFKD', 'QTYFK'],
    aprover('OtherPayment'),
    finance,
  ),

  transfer: kind('1127', '调拨单', [12031707], `${bills}/allot/add_allot`, ['DBD1', 'CPDBD'], allot('StoreAllotBill'), {
    ...allotSettings,
    share: 8,
    printName: '调拨单',
  }),
  transfer2: kind(
    '3905',
    '调拨单2',
    [18040704],
    `${bills}/allot/add_allot2`,
    ['DBD2', 'WPDBD'],
    allot('StoreAllot2Bill'),
    { ...allotSettings, share: 9, printName: '调拨单2' },
  ),
  productionReceipt: kind(
    '1152700',
    '生产入库单',
    [41020006],
    `${bills}/productionReceipt/add_production_receipt`,
    ['KHDD1', 'CJSCRKD'],
    approver('PurchasingStorage'),
    { share: 8, printName: '生产入库单' },
  ),
  productionReceipt2: kind(
    '3903',
    '生产入库单2',
    [18020301],
    `${bills}/productionReceipt/add_production_receipt2`,
    ['KHDD2', 'WPCGRK'],
    approver('PurchasingStorage2'),
    { share: 9, printName: '生产入库单2' },
  ),

  profitLoss: kind(
    '1124',
    '损益单',
    [12039701, 12032001],
    `${bills}/profitLossBill/add_profit_loss_bill`,
    ['SYD1', 'CPSYD'],
    aprover('Init_ProfitAndLoss'),
    { ...profitLossSettings, share: 8, printName: '损益单' },
  ),
  openingStock: kind(
    '1125',
    '货品期初',
    [12031308],
    `${bills}/profitLossBill/add_profit_loss_bill`,
    ['HPQC1', 'CPQC'],
    aprover('Init_ProfitAndLoss'),
    { ...profitLossSettings, share: 8, printName: '货品期初' },
  ),
  profitLoss2: kind(
    '3907',
    '损益单2',
    [18040501],
    `${bills}/profitLossBill/add_profit_loss_bill2`,
    ['SYD2', 'WPSYD'],
    aprover('Init_ProfitAndLoss2'),
    { ...profitLossSettings, share: 9, printName: '损益单2' },
  ),
  openingStock2: kind(
    '3900',
    '货品期初2',
    [18010301],
    `${bills}/profitLossBill/add_profit_loss_bill2`,
    ['HPQC2', 'WPQC'],
    aprover('Init_ProfitAndLoss2'),
    { ...profitLossSettings, share: 9, printName: '货品期初2' },
  ),

  expense: kind(
    '5002',
    '费用单',
    [14021201],
    `${bills}/expense/add_expense`,
    ['FYD', 'XJYHFYD'],
    aprover('CashCharge'),
    { opensBy: 'formKey', settings: `${bills}/expense/print_expense_setting` },
  ),
  depositSlip: kind(
    '5004',
    '存储单',
    [14021301],
    `${bills}/storageSlip/add_storage_slip`,
    ['CCD', 'XJYHCCD'],
    aprover('CashBankDump'),
    { opensBy: 'formKey', settings: `${bills}/storageSlip/print_storage_setting` },
  ),
  bankOpening: kind(
    '5010',
    '银行期初',
    [14020101],
    `${bills}/bankPeriod/add_bank_period`,
    ['FKD', 'XJYHCQLR'],
    aprover('Init_CashBank'),
    finance,
  ),
  currentOpening: kind(
    '5011',
    '往来期初',
    [14020401],
    `${bills}/currentPeriod/add_current_period`,
    ['FKD', 'YSYFCQLR'],
    aprover('Init_AccountCurrent'),
    finance,
  ),

  endSectionReceipt: kind(
    '890002',
    '尾段入库',
    [42291201],
    `${bills}/endSection/add_end_section`,
    ['WDRK1', 'WDRK'],
    aprover('BackPathIntoStorage'),
    { ...endSectionSettings, share: 8, printName: '尾段入库' },
  ),
  endSectionRepair: kind(
    '890003',
    '尾段返修',
    [42291401],
    `${bills}/endSection/add_end_section`,
    ['WDFX1', 'WDFX'],
    aprover('BackPathRePairStorage'),
    { ...endSectionSettings, share: 8, printName: '尾段返修' },
  ),
  endSectionReceipt2: kind(
    '890002',
    '尾段入库2',
    [42290206],
    `${bills}/endSection/add_end_section2`,
    ['WDRK2', 'WDRK'],
    aprover('BackPathIntoStorage2'),
    { ...endSectionSettings, share: 9, printName: '尾段入库2' },
  ),
  endSectionRepair2: kind(
    '890003',
    '尾段返修2',
    [42290306],
    `${bills}/endSection/add_end_section2`,
    ['WDFX2', 'WDFX'],
    aprover('BackPathRePairStorage2'),
    { ...endSectionSettings, share: 9, printName: '尾段返修2' },
  ),

  shipment3: kind(
    '6020',
    '发货单3',
    [22010601],
    `${bills}/invoice/add_invoice`,
    ['FHD3', 'SCH'],
    approver('CustomerSale3'),
    { ...fineCode, share: 6 },
  ),
  customerReturn3: kind(
    '6021',
    '退货单3',
    [22010701],
    `${bills}/invoice/add_invoice`,
    ['THD3', 'STH'],
    approver('CustomerSaleReturn3', 'CustomerSale3'),
    { ...fineCode, share: 7 },
  ),
  purchaseReceipt: kind(
    '6001',
    '采购入库单',
    [22010101],
    `${bills}/purchaseReceipt/add_purchase_receipt`,
    ['CGRK', 'CGRK'],
    approver('PurchasingStorage3'),
    fineCode,
  ),
  purchaseReturn: kind(
    '6002',
    '采购退货单',
    [22010501],
    `${bills}/purchaseReceipt/add_purchase_receipt`,
    ['CGTH', 'CGTHD'],
    approver('PurchasingReturnStorage3', 'PurchasingStorage3'),
    fineCode,
  ),
  customerOrder3: kind(
    '890003',
    '客户订单3',
    [22011406],
    `${bills}/customerOrder3/add_customer_order3`,
    ['KHDD3', 'BLXSDD'],
    approver('CustomerOrder3'),
    { ...orders3, share: 8 },
  ),
  purchaseOrder: kind(
    '5020100',
    '采购单',
    [22010906],
    `${bills}/purchase/add_purchase`,
    ['CGD', 'BLCGDD'],
    approver('PurchasingOrder3'),
    orders3,
  ),

  goodsReceipt: kind(
    '1129',
    '收货单',
    [12021912],
    `${bills}/receiptGoods/add_receipt_goods`,
    ['WFSHD1', 'CPCGRK'],
    aprover('OutSourceRecGoods'),
    { ...processing, share: 2, printName: '外发收货单' },
  ),
  goodsReturn: kind(
    '1130',
    '退货单',
    [12022013],
    `${bills}/receiptGoods/add_receipt_goods`,
    ['WFTHD1', 'CPCGTH'],
    aprover('OutSourceRetrnGoods'),
    { ...processing, share: 3, printName: '退货单' },
  ),
  purchaseReturn2: kind(
    '3904',
    '退库2',
    [18020401],
    `${bills}/purchaseReturn2/add_purchase_return2`,
    ['KHDD2', 'WPCGTHD'],
    approver('PurchasingRetStorage2'),
    { share: 9, printName: '采购退库单2' },
  ),
} satisfies Record<string, BillKind>
