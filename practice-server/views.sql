-- The company as reports and lists read it. v_head, v_goods_line and v_style_line come from schema.ts.

-- Organisations with what they are: KH customer, GYS supplier, CK warehouse, BM department, SCZX production centre,
-- WX factory, QYGL region, ECGY secondary process, YH bank, ZH account.
CREATE VIEW v_organ AS
SELECT o.*, o.FCode AS FOrganCode, o.FName AS FOrganName,
  CASE o.FKind WHEN 30 THEN 'YH' WHEN 31 THEN 'ZH' ELSE
    CASE d.FIndex WHEN '10606' THEN 'KH' WHEN '10607' THEN 'GYS' WHEN '10602' THEN 'CK' WHEN '10601' THEN 'BM'
      WHEN '10604' THEN 'SCZX' WHEN '10605' THEN 'WX' WHEN '10620' THEN 'QYGL' WHEN '10609' THEN 'ECGY' END
  END AS FOrganKind,
  c.FLinkMan, c.FLinkTel, c.FOfficeAddr, c.FAreaKey, c.FTRManKey, t.FName AS FTRManName,
  a.FName AS FAreaName, k.FName AS FAccBankName
FROM bas_Organ o
LEFT JOIN com_Details d ON d.FMasterKey = o.FKey AND d.FType = 106
LEFT JOIN bas_BRUDetail c ON c.FMasterKey = o.FKey
LEFT JOIN bas_Staff t ON t.FKey = c.FTRManKey
LEFT JOIN bas_Organ a ON a.FKey = c.FAreaKey
LEFT JOIN bas_Organ k ON k.FKey = o.FParentKey;

CREATE VIEW v_store AS
SELECT o.FKey, o.FCode, o.FName, IFNULL(p.FAllowNegative, 1) AS FAllowNegative
FROM bas_Organ o
JOIN com_Details d ON d.FMasterKey = o.FKey AND d.FType = 106 AND d.FIndex = '10602'
LEFT JOIN bas_Depot p ON p.FMasterKey = o.FKey;

-- Goods (FKind 101) and materials (100, 105) with the names of what they refer to.
CREATE VIEW v_style AS
SELECT m.*, m.FCode AS FMaterialCode, m.FName AS FMaterialName, m.FUnit AS FMUnit,
  p1.FFile AS FPhoto1Path, p2.FFile AS FPhoto2Path, p1.FFile AS FPicPath1, p2.FFile AS FPicPath2,
  bk.FName AS FBKindName, sk.FName AS FSKindName, y.FName AS FYearName, s.FName AS FSeasonName,
  b.FName AS FBrandName, d.FName AS FDesignManName, x.FCaption AS FSexTypeCaption,
  (SELECT json_group_array(json_object('FKey', FKey, 'FCode', FCode, 'FName', FName)) FROM (
    SELECT i.* FROM Bas_RList r JOIN bas_Items i ON i.FKey = r.FItemKey
    WHERE r.FMasterKey = m.FKey AND r.FKind = 102 ORDER BY i.FCode)) AS FColorList,
  (SELECT json_group_array(json_object('FKey', FKey, 'FCode', FCode, 'FName', FName)) FROM (
    SELECT i.* FROM Bas_RList r JOIN bas_Items i ON i.FKey = r.FItemKey
    WHERE r.FMasterKey = m.FKey AND r.FKind = 103 ORDER BY i.FCode)) AS FSizeList
FROM bas_Material m
LEFT JOIN bas_Picture p1 ON p1.FMasterKey = m.FKey AND p1.FSlot = 0
LEFT JOIN bas_Picture p2 ON p2.FMasterKey = m.FKey AND p2.FSlot = 1
LEFT JOIN bas_Items bk ON bk.FKey = m.FBKindKey
LEFT JOIN bas_Items sk ON sk.FKey = m.FSKindKey
LEFT JOIN bas_Items y ON y.FKey = m.FYearKey
LEFT JOIN bas_Items s ON s.FKey = m.FSeasonKey
LEFT JOIN bas_Items b ON b.FKey = m.FBrandKey
LEFT JOIN bas_Items d ON d.FKey = m.FDesignManKey
LEFT JOIN sys_Type x ON x.FCatalogIndex = 110 AND x.FTypeIndex = m.FSexTypeIndex;

-- Every bill of every family, one row each, under all the names that screens know its columns by.
-- FPartyKey: customer, supplier, factory or partner. FStoreKey: the warehouse (of a transfer: the one it leaves).
CREATE VIEW v_party AS
SELECT h.*,
  CASE h.FKind WHEN 5001 THEN h.FOrgan1Key WHEN 5000 THEN h.FOrgan2Key WHEN 5002 THEN h.FOrgan4Key
    ELSE h.FOrganKey END AS FPartyKey,
  CASE h.FTable WHEN 'fin_Finance' THEN NULL ELSE
    COALESCE((SELECT FKey FROM v_store WHERE FKey = h.FOrgan1Key), (SELECT FKey FROM v_store WHERE FKey = h.FOrgan2Key),
      h.FDepotKey) END AS FStoreKey,
  CASE h.FTable WHEN 'fin_Finance' THEN h.FOrgan3Key ELSE COALESCE(h.FRecvAccKey, h.FPayAccKey) END AS FAccountKey
FROM v_head h;

CREATE VIEW v_bill AS
SELECT h.FTable, h.FFormKey, h.FKind, h.FTypeIndex, h.FCode, h.FCode AS FBillCode, h.FCode AS FOrderCode,
  h.FFormDate, date(h.FFormDate) AS FBillDate, h.FRemark,
  h.FTotalNum, h.FTotalNum02, h.FTotalPieceNum, h.FTotalMoney, h.FOtherMoney, h.FOddMoney, h.FRecvMoney,
  -- Bills of cloth by the piece keep their money in FRecvMoney, also what is paid out.
  CASE WHEN h.FKind IN (6001, 6002, 6021) THEN h.FRecvMoney ELSE h.FPayMoney END AS FPayMoney,
  h.FYSMoney, h.FYS2Money,
  h.FOrganKey, h.FOrgan1Key, h.FOrgan2Key, h.FOrgan3Key, h.FOrgan4Key,
  h.FPartyKey, p.FCode AS FOrganCode, p.FName AS FOrganName, p.FName AS FClientName, p.FName AS FKHName,
  p.FName AS FSupplierName, p.FName AS FPlantName, p.FName AS FBackPathName, p.FName AS FKhGysName,
  p.FName AS FOrgan1FName, p.FName AS FOrgan4FName,
  h.FStoreKey, w.FCode AS FStoreCode, w.FName AS FStoreName, w.FName AS FStorageName, w.FName AS FCKName,
  w.FName AS FCkName, w.FName AS FDepotName,
  h.FOrgan1Key AS FOutStoreKey, o1.FCode AS FOutStoreCode, o1.FName AS FOutStoreName, o1.FName AS FOrgan1Name,
  h.FOrgan2Key AS FInStoreKey, o2.FCode AS FInStoreCode, o2.FName AS FInStoreName, o2.FName AS FOrgan2Name,
  h.FAccountKey, a.FName AS FAccountName, a.FName AS FRecvAccName, a.FName AS FPayAccName, h.FRecvAccKey, h.FPayAccKey,
  CASE h.FTable WHEN 'fin_Finance' THEN o2.FName END AS FRecAccName,
  h.FHandlerKey, e.FName AS FHandlerName, h.FMan01, h.FMan02, e.FName AS FMan03,
  COALESCE(h.FTRMan, h.FTracer) AS FTRMan, h.FTRManKey,
  COALESCE(h.FTracer, h.FTRMan) AS FTracer, COALESCE(h.FTracer, h.FTRMan) AS FSalesMan, h.FText01,
  h.FLinkMan, h.FTel, h.FFax, h.FDeliveryAddr, h.FDeliveryDate, h.FText04, IFNULL(h.FClosed, 0) AS FClosed,
  h.FCopyBillMen, h.FPorterMen, h.FDepotKey,
  h.FYearKey, y.FName AS FYearName, h.FSeasonKey, s.FName AS FSeasonName,
  b.FKey, b.FKey AS FApproveKey, b.FKey AS FApproverKey, b.FKey AS FApproveStateKey,
  CAST(IFNULL(b.FApproveState, 0) AS INTEGER) AS FApproveState,
  CASE b.FApproveState WHEN 1 THEN '已审核' WHEN 2 THEN '反审核' ELSE '未审核' END AS FApproveStateName,
  b.FApprover, b.FApproveTime, h.FUpbuilderKey, h.FUpbuilder, h.FUpbuildTime
FROM v_party h
LEFT JOIN com_BillInfo b ON b.FFormKey = h.FFormKey
LEFT JOIN bas_Organ p ON p.FKey = h.FPartyKey
LEFT JOIN bas_Organ w ON w.FKey = h.FStoreKey
LEFT JOIN bas_Organ o1 ON o1.FKey = h.FOrgan1Key
LEFT JOIN bas_Organ o2 ON o2.FKey = h.FOrgan2Key
LEFT JOIN bas_Organ a ON a.FKey = h.FAccountKey
LEFT JOIN bas_Staff e ON e.FKey = h.FHandlerKey
LEFT JOIN bas_Items y ON y.FKey = h.FYearKey
LEFT JOIN bas_Items s ON s.FKey = h.FSeasonKey;

-- The single quantities of goods bills: one row for each colour and size of a grid bill, one for each row of the others.
CREATE VIEW v_quantity AS
SELECT l.*, COALESCE(c.FName, NULLIF(l.FCalcuItem02, '')) AS FColorName, c.FCode AS FColorCode,
  COALESCE(z.FName, NULLIF(l.FSpec, ''), NULLIF(l.FCalcuItem01, '')) AS FSizeName, z.FCode AS FSizeCode
FROM v_goods_line l
LEFT JOIN bas_Items c ON c.FKey = l.FColorKey
LEFT JOIN bas_Items z ON z.FKey = l.FSizeKey
WHERE l.FTable <> 'mak_StockList' OR NOT EXISTS (SELECT 1 FROM mak_StockList_KHNew n WHERE n.FFormKey = l.FFormKey);

-- Bill and quantity side by side, for line reports.
CREATE VIEW v_line AS
SELECT q.FKey AS FLineKey, q.FMasterKey, q.FMaterialKey, m.FCode AS FMaterialCode, m.FName AS FMaterialName,
  q.FColorKey, q.FColorCode, q.FColorName, q.FSizeKey, q.FSizeName, q.FSpec, q.FCalcuItem01, q.FCalcuItem02, q.FCalcuItem05,
  q.FMUnit, q.FNum, q.FNum02, q.FPieceNum, q.FOriginalPrice, q.FDiscount, q.FMoney, q.FRemark AS FDetailRemark,
  IFNULL(q.FPrice, q.FOriginalPrice) AS FPrice,
  q.FSoFormKey, q.FTempText01, q.FSupplierKey, u.FName AS FLineSupplierName, b.*
FROM v_quantity q
JOIN v_bill b ON b.FFormKey = q.FFormKey
LEFT JOIN bas_Material m ON m.FKey = q.FMaterialKey
LEFT JOIN bas_Organ u ON u.FKey = q.FSupplierKey;

-- What audited bills moved, warehouse by warehouse. Goods leave the header's FOrgan1Key and arrive at its FOrgan2Key,
-- whatever the lines say. A row that names its colour and size in words moves the same stock as the cell of a grid.
CREATE VIEW v_move AS
WITH audited AS (
  SELECT h.FFormKey, h.FKind, h.FFormDate, h.FOrgan1Key, h.FOrgan2Key
  FROM (SELECT FFormKey, FKind, FFormDate, FOrgan1Key, FOrgan2Key FROM sto_Stock
    UNION ALL SELECT FFormKey, FKind, FFormDate, FOrgan1Key, FOrgan2Key FROM mak_Stock) h
  JOIN com_BillInfo b ON b.FFormKey = h.FFormKey AND b.FApproveState = 1
), passage AS (
  SELECT FFormKey, FKind, FFormDate, FOrgan1Key AS FStoreKey, -1 AS FSign FROM audited
  UNION ALL SELECT FFormKey, FKind, FFormDate, FOrgan2Key, 1 FROM audited
)
SELECT p.FFormKey, p.FKind, p.FFormDate, p.FStoreKey, s.FName AS FStoreName, q.FMaterialKey, q.FColorName, q.FSizeName,
  IFNULL(q.FColorKey, (SELECT FKey FROM bas_Items WHERE FKind = 51 AND FName = q.FColorName)) AS FColorKey,
  IFNULL(q.FSizeKey, (SELECT FKey FROM bas_Items WHERE FKind = 50 AND FName = q.FSizeName)) AS FSizeKey,
  p.FSign * q.FNum AS FNum, p.FSign * IFNULL(q.FNum02, 0) AS FNum02
FROM passage p
JOIN v_store s ON s.FKey = p.FStoreKey
JOIN v_quantity q ON q.FFormKey = p.FFormKey;

CREATE VIEW v_stock AS
SELECT FStoreKey, FStoreName, FMaterialKey, FColorKey, FColorName, FSizeKey, FSizeName,
  sum(FNum) AS FNum, sum(FNum02) AS FNum02
FROM v_move
GROUP BY FStoreKey, FMaterialKey, FColorKey, FColorName, FSizeKey, FSizeName;

-- Audited shipments and returns. Returned goods stand in columns of their own.
CREATE VIEW v_sale AS
SELECT l.*, FKind IN (1003, 3923, 6020) AS FIsSale,
  CASE WHEN FKind IN (1003, 3923, 6020) THEN FNum ELSE 0 END AS FSaleNum,
  CASE WHEN FKind IN (1003, 3923, 6020) THEN FMoney ELSE 0 END AS FSaleMoney,
  CASE WHEN FKind IN (1004, 3924, 6021) THEN FNum ELSE 0 END AS FSaleRetNum,
  CASE WHEN FKind IN (1004, 3924, 6021) THEN FMoney ELSE 0 END AS FSaleRetMoney
FROM v_line l
WHERE FTable = 'sto_Stock' AND FKind IN (1003, 3923, 6020, 1004, 3924, 6021) AND FApproveState = 1;

-- Audited customer orders, colour by colour and size by size, with what audited shipments delivered of them.
CREATE VIEW v_order_line AS
SELECT l.*, l.FNum AS FOrderNum, IFNULL((
  SELECT sum(q.FNum) FROM sto_StockList q
  JOIN sto_Stock h ON h.FFormKey = q.FFormKey AND h.FKind IN (1003, 3923, 6020)
  JOIN com_BillInfo b ON b.FFormKey = h.FFormKey AND b.FApproveState = 1
  WHERE q.FSoFormKey = l.FFormKey AND q.FMaterialKey = l.FMaterialKey
    AND IFNULL(q.FColorKey, '') = IFNULL(l.FColorKey, '') AND IFNULL(q.FSizeKey, '') = IFNULL(l.FSizeKey, '')
    AND IFNULL(q.FCalcuItem02, '') = IFNULL(l.FCalcuItem02, '')
), 0) AS FSentNum
FROM v_line l
WHERE l.FTable = 'sal_order' AND l.FApproveState = 1;

-- How far the orders of goods have got. What a closed one still lacked is given up (FQdNum) and no longer owed (FQhNum);
-- a return of what was delivered (FThNum) doesn't reopen it.
CREATE VIEW v_order_progress AS
WITH returned AS (
  SELECT s.FSoFormKey, s.FMaterialKey, s.FColorKey, s.FSizeKey, s.FCalcuItem02, r.FNum
  FROM sto_Stock h
  JOIN com_BillInfo b ON b.FFormKey = h.FFormKey AND b.FApproveState = 1
  JOIN sto_StockList r ON r.FFormKey = h.FFormKey
  JOIN sto_StockList s ON s.FFormKey = r.FSoFormKey AND s.FMaterialKey = r.FMaterialKey AND s.FColorKey IS r.FColorKey
    AND s.FSizeKey IS r.FSizeKey AND s.FCalcuItem02 IS r.FCalcuItem02
  WHERE h.FKind IN (1004, 3924)
  GROUP BY r.FKey
)
SELECT l.*, FOrderNum - FSentNum - FQdNum AS FQhNum, IFNULL((
  SELECT sum(r.FNum) FROM returned r WHERE r.FSoFormKey = l.FFormKey AND r.FMaterialKey = l.FMaterialKey
    AND r.FColorKey IS l.FColorKey AND r.FSizeKey IS l.FSizeKey AND r.FCalcuItem02 IS l.FCalcuItem02
), 0) AS FThNum
FROM (SELECT *, iif(FClosed = 1, FOrderNum - FSentNum, 0) AS FQdNum FROM v_order_line WHERE FKind IN (1000, 1003)) l;

-- What each bill, audited or not, means between us and a party. Above 0 we charged it (FCharged) or it paid us (FSettled).
CREATE VIEW v_party_entry AS
SELECT FPartyKey, FFormKey, FKind, FCode, FFormDate, FRemark,
  CASE WHEN FKind IN (1003, 3923, 6020, 1130, 3904, 6002, 5008) THEN FTotalMoney
    WHEN FKind IN (1004, 3924, 6021, 1129, 1152700, 3903, 6001, 5007) THEN -FTotalMoney ELSE 0 END AS FCharged,
  IFNULL(CASE WHEN FKind IN (1003, 3923, 6020, 6002) THEN FRecvMoney
    WHEN FKind IN (6021, 6001) THEN -FRecvMoney
    WHEN FKind IN (1004, 3924) THEN -FPayMoney
    WHEN FKind = 5001 THEN FTotalMoney - IFNULL(FOddMoney, 0)
    WHEN FKind = 5000 THEN -FTotalMoney END, 0) AS FSettled
FROM v_party
WHERE FTable IN ('sto_Stock', 'fin_Finance') AND FKind NOT IN (5002, 5004) AND FPartyKey IS NOT NULL
UNION ALL
SELECT l.FOrganKey, h.FFormKey, h.FKind, h.FCode, h.FFormDate, l.FRemark, IFNULL(l.FARMoney, 0) - IFNULL(l.FAPMoney, 0), 0
FROM fin_InitList l JOIN fin_Init h ON h.FFormKey = l.FFormKey AND h.FKind = 5011;

-- The audited ones. A party has one balance, whatever the bill: what a customer owes us (FARMoney less FReceivedMoney),
-- or what we owe anybody else (FAPMoney less FPaidMoney). So a payment to a customer is money received, below 0.
-- FEntered orders the bills of one second.
CREATE VIEW v_party_ledger AS
SELECT e.FPartyKey, o.FName AS FOrganName, e.FFormKey, e.FKind, e.FCode, e.FFormDate, e.FRemark, b.rowid AS FEntered,
  iif(o.FOrganKind = 'KH', e.FCharged, 0) AS FARMoney, iif(o.FOrganKind = 'KH', e.FSettled, 0) AS FReceivedMoney,
  iif(o.FOrganKind = 'KH', 0, -e.FCharged) AS FAPMoney, iif(o.FOrganKind = 'KH', 0, -e.FSettled) AS FPaidMoney
FROM v_party_entry e
JOIN com_BillInfo b ON b.FFormKey = e.FFormKey AND b.FApproveState = 1
JOIN v_organ o ON o.FKey = e.FPartyKey;

-- The lines of money bills and openings beside their bill. FTotalMoney and FRemark are the line's own.
CREATE VIEW v_money_line AS
WITH line AS (
  SELECT rowid AS FSorted, FFormKey, FItemName, FItemType, FMoney, FRemark,
    NULL AS FOrganKey, NULL AS FARMoney, NULL AS FAPMoney, NULL AS FTRMan, NULL AS FHandlerKey
  FROM fin_FinanceList
  UNION ALL
  SELECT rowid, FFormKey, NULL, NULL, IFNULL(FMoney, 0) + IFNULL(FARMoney, 0) - IFNULL(FAPMoney, 0), FRemark,
    FOrganKey, FARMoney, FAPMoney, FTRMan, FHandlerKey
  FROM fin_InitList
)
SELECT l.FSorted, l.FItemName, l.FItemType, l.FMoney AS FTotalMoney, l.FRemark, l.FARMoney, l.FAPMoney,
  o.FName AS FAccCurrentName, o.FName AS FBankAccName, k.FName AS FBankName,
  COALESCE(l.FTRMan, b.FTRMan) AS FTRMan, COALESCE(e.FName, b.FHandlerName) AS FHandlerName,
  b.FFormKey, b.FKind, b.FBillCode, b.FFormDate, b.FClientName, b.FSupplierName, b.FKhGysName,
  b.FAccountName, b.FPayAccName, b.FRecAccName, b.FMan01, b.FMan02, b.FYearName, b.FSeasonName,
  b.FApproveState, b.FApproveStateName, b.FApprover, b.FApproveTime, b.FUpbuilder
FROM line l
JOIN v_bill b ON b.FFormKey = l.FFormKey
LEFT JOIN bas_Organ o ON o.FKey = l.FOrganKey
LEFT JOIN bas_Organ k ON k.FKey = o.FParentKey
LEFT JOIN bas_Staff e ON e.FKey = l.FHandlerKey;

-- What went into and out of each account, by audited bill.
CREATE VIEW v_cash_ledger AS
WITH entry AS (
  SELECT FFormKey, FOrgan3Key AS FAccountKey, FTotalMoney AS FInMoney, 0 AS FOutMoney FROM fin_Finance WHERE FKind = 5001
  UNION ALL SELECT FFormKey, FOrgan3Key, 0, FTotalMoney FROM fin_Finance WHERE FKind IN (5000, 5002, 5004)
  UNION ALL SELECT FFormKey, FOrgan2Key, FTotalMoney, 0 FROM fin_Finance WHERE FKind = 5004
  UNION ALL SELECT l.FFormKey, l.FOrganKey, l.FMoney, 0 FROM fin_InitList l
    JOIN fin_Init h ON h.FFormKey = l.FFormKey AND h.FKind = 5010
  UNION ALL SELECT l.FMasterKey, l.FOrganKey, CASE WHEN h.FKind IN (1003, 3923) THEN l.FMoney ELSE 0 END,
    CASE WHEN h.FKind IN (1004, 3924) THEN l.FMoney ELSE 0 END
    FROM com_SettleList l JOIN sto_Stock h ON h.FFormKey = l.FMasterKey
  UNION ALL SELECT FFormKey, FRecvAccKey, FRecvMoney, 0 FROM sto_Stock WHERE FKind = 6020
  UNION ALL SELECT FFormKey, FRecvAccKey, 0, FRecvMoney FROM sto_Stock WHERE FKind = 6021
  UNION ALL SELECT FFormKey, FPayAccKey, 0, FRecvMoney FROM sto_Stock WHERE FKind = 6001
  UNION ALL SELECT FFormKey, FPayAccKey, FRecvMoney, 0 FROM sto_Stock WHERE FKind = 6002
)
SELECT e.FAccountKey, a.FName AS FAccName, a.FAccBank AS FOpeningAccBank, k.FName AS FBankName,
  e.FInMoney, e.FOutMoney, b.FFormKey, b.FKind, b.FCode, b.FFormDate, b.FOrganName, b.FRemark
FROM entry e
JOIN v_bill b ON b.FFormKey = e.FFormKey AND b.FApproveState = 1
JOIN bas_Organ a ON a.FKey = e.FAccountKey
LEFT JOIN bas_Organ k ON k.FKey = a.FParentKey;

-- The customers' bills as the daily reports list them: goods + other amounts - received = what the bill leaves owed.
-- FBillKind: 1 opening, 2 shipment, 3 return, 4 money that changed hands, 5 other amounts.
CREATE VIEW v_customer_bill AS
WITH bill AS (
  SELECT FPartyKey, FOrganName, FFormKey, FCode AS FBillCode, FFormDate, date(FFormDate) AS FBillDate, FKind,
    CASE WHEN FKind = 5011 THEN 1 WHEN FKind IN (1003, 3923, 6020) THEN 2 WHEN FKind IN (1004, 3924, 6021) THEN 3
      WHEN FKind IN (5000, 5001) THEN 4 ELSE 5 END AS FBillKind,
    sum(FARMoney - FReceivedMoney) AS FDebtMoney, sum(FReceivedMoney) AS FSettled
  FROM v_party_ledger
  WHERE FPartyKey IN (SELECT FKey FROM v_organ WHERE FOrganKind = 'KH')
  GROUP BY FPartyKey, FFormKey
), goods AS (
  SELECT FFormKey, group_concat(DISTINCT FMaterialCode) AS FMaterialCodeList, sum(FSaleNum) AS FSaleNum,
    sum(FSaleMoney) AS FSaleMoney, sum(FSaleRetNum) AS FSaleRetNum, sum(FSaleRetMoney) AS FSaleRetMoney
  FROM v_sale GROUP BY FFormKey
)
SELECT b.*, g.FMaterialCodeList, IFNULL(FSaleNum, 0) AS FSaleNum, IFNULL(FSaleMoney, 0) AS FSaleMoney,
  IFNULL(FSaleRetNum, 0) AS FSaleRetNum, IFNULL(FSaleRetMoney, 0) AS FSaleRetMoney,
  IFNULL(FSaleNum - FSaleRetNum, 0) AS FTotalNum, IFNULL(FSaleMoney - FSaleRetMoney, 0) AS FBillMoney,
  FSettled + IFNULL(f.FOddMoney, 0) AS FRecvMoney,
  COALESCE(f.FOddMoney, iif(FBillKind = 3, -s.FOddMoney, s.FOddMoney), 0) AS FOddMoney
FROM bill b
LEFT JOIN goods g ON g.FFormKey = b.FFormKey
LEFT JOIN sto_Stock s ON s.FFormKey = b.FFormKey
LEFT JOIN fin_Finance f ON f.FFormKey = b.FFormKey AND f.FKind = 5001;

-- The same for each customer and day, between the balance before (FSqMoney) and after (FQmMoney).
CREATE VIEW v_customer_day AS
SELECT *, round(FQmMoney - FDebtMoney, 2) AS FSqMoney FROM (
  SELECT FPartyKey, FOrganName, FBillDate AS FFormDate, sum(FSaleNum) AS FSaleNum, sum(FSaleMoney) AS FSaleMoney,
    sum(FSaleRetNum) AS FSaleRetNum, sum(FSaleRetMoney) AS FSaleRetMoney, sum(FTotalNum) AS FTotalNum,
    sum(FBillMoney) AS FBillMoney, sum(FRecvMoney) AS FRecvMoney, sum(FDebtMoney) AS FDebtMoney,
    round(sum(sum(FDebtMoney)) OVER (PARTITION BY FPartyKey ORDER BY FBillDate), 2) AS FQmMoney
  FROM v_customer_bill GROUP BY FPartyKey, FBillDate
);

-- v_line as the line reports of receipts, returns, counts and the finishing workshop read it. A workshop notes bed,
-- group, process and grade on the style line of a grid, else on the row itself.
CREATE VIEW v_stock_line AS
SELECT l.FTable, l.FKind, IFNULL(l.FTypeIndex, 1) AS FTypeIndex, l.FFormKey, l.FLineKey, l.FMasterKey,
  l.FCode, l.FBillCode, l.FCode AS FCodeEx, l.FFormDate, date(l.FFormDate) AS FFormDateEx, l.FApproveState,
  substr('未审反', l.FApproveState + 1, 1) AS FApproveStateName, substr('未审反', l.FApproveState + 1, 1) AS FApproveStateEx,
  l.FApprover AS FApproverEx, l.FApproveTime, date(l.FApproveTime) AS FApproveTimeEx, l.FTRMan, l.FTRMan AS FTRManEx,
  l.FPlantName, l.FPlantName AS FPlantNameEx, l.FPlantName AS FBackPathNameEx,
  IFNULL(l.FSupplierName, l.FLineSupplierName) AS FSupplierName, l.FStoreName, l.FStorageName, l.FStoreName AS FStoreNameEx,
  l.FMaterialCode, l.FMaterialName, k.FName AS FSKindName, s.FName AS FSeasonName, l.FColorKey, l.FColorName,
  l.FCalcuItem02, l.FSizeName, l.FSpec, IFNULL(l.FMUnit, w.FMUnit) AS FMUnit, l.FPrice, l.FNum, l.FMoney,
  IFNULL(NULLIF(l.FDetailRemark, ''), l.FRemark) AS FRemark,
  w.FCommonText02 AS FBedOrder, w.FWJNum, g.FName AS FRePairGroupName, w.FTempText01, w.FPcTechnic
FROM v_line l
LEFT JOIN bas_Material m ON m.FKey = l.FMaterialKey
LEFT JOIN bas_Items k ON k.FKey = m.FSKindKey
LEFT JOIN bas_Items s ON s.FKey = m.FSeasonKey
LEFT JOIN (SELECT * FROM mak_StockList UNION ALL SELECT * FROM mak_StockList_KH) w
  ON w.FKey = IFNULL(l.FMasterKey, l.FLineKey)
LEFT JOIN bas_Organ g ON g.FKey = w.FOrgan1Key;

-- v_line under the column names of the grid reports.
CREATE VIEW v_report_line AS
SELECT l.*, l.FCode AS FCodeEx, date(l.FFormDate) AS FFormDateEx,
  l.FApproveStateName || '(' || l.FApproveState || ')' AS FApproveStateEx,
  substr('未审反', l.FApproveState + 1, 1) AS FApproveStateShort, l.FApproveState AS FApproveFlag,
  l.FApprover AS FApproverEx, date(l.FApproveTime) AS FApproveTimeEx, l.FOrganName AS FOrganNameEx,
  l.FOrganName AS FPlantNameEx, l.FStoreName AS FStoreNameEx, l.FTotalNum AS FTotalNumEx, l.FTotalMoney AS FTotalMoneyEx,
  l.FTRMan AS FTRManEx, l.FTRMan AS FTRManName, date(l.FDeliveryDate) AS FDeliveryDateEx,
  l.FOutStoreName AS FOutDepotNameEx, l.FInStoreName AS FInDepotNameEx, l.FRemark AS FMainRemarkEx,
  -- What is ordered here is bought, and lies in stock.
  0 AS FIsProduceEx, '否' AS FuturesFlagEx,
  b.FName AS FDName, k.FName AS FSKindName, k.FName AS FXName, l.FLineSupplierName AS FDJGYSName
FROM v_line l
LEFT JOIN bas_Material m ON m.FKey = l.FMaterialKey
LEFT JOIN bas_Items b ON b.FKey = m.FBKindKey
LEFT JOIN bas_Items k ON k.FKey = m.FSKindKey;
