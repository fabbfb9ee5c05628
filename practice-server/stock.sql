-- Stock and production as their reports read them.

-- A size that isn't in use has no column in a pivot, and counts as none.
CREATE VIEW v_size AS SELECT FKey, FName FROM bas_Items WHERE FKind = 50 AND IFNULL(FIsDeleted, 0) = 0;

-- FWay: opening, sold (returns too), counted, moved (between warehouses) or bought (made, and sent back, too).
CREATE VIEW v_way AS
SELECT s.*, m.FKind AS FMaterialKind, m.FCode AS FMaterialCode, m.FName AS FMaterialName,
  CASE WHEN s.FKind IN (1125, 3900) THEN 'opening' WHEN s.FKind IN (1003, 3923, 6020, 1004, 3924, 6021) THEN 'sold'
    WHEN s.FKind IN (1124, 3907) THEN 'counted' WHEN s.FKind IN (1127, 3905) THEN 'moved' ELSE 'bought' END AS FWay
FROM v_move s JOIN bas_Material m ON m.FKey = s.FMaterialKey;

CREATE VIEW v_goods_move AS
SELECT FWay, FKind, FFormDate, FStoreKey, FStoreName, FMaterialKey, FMaterialCode, FMaterialName, FNum,
  IFNULL(FColorName, '') AS FColorName, IFNULL((SELECT FName FROM v_size WHERE FName = FSizeName), '') AS FSizeName
FROM v_way WHERE FMaterialKind = 101;

CREATE VIEW v_material_move AS
SELECT FWay, FFormDate, FStoreName, FMaterialKey, FColorKey, IFNULL(FColorName, '') AS FColorName,
  IFNULL(FSizeName, '') AS FSpecName, FNum, FNum02
FROM v_way WHERE FMaterialKind <> 101;

CREATE VIEW v_last_supplier AS
SELECT l.FMaterialKey, o.FName AS FSupplierName, max(h.FFormDate)
FROM sto_Stock h
JOIN com_BillInfo b ON b.FFormKey = h.FFormKey AND b.FApproveState = 1
JOIN sto_StockList l ON l.FFormKey = h.FFormKey
JOIN bas_Organ o ON o.FKey = h.FOrganKey
WHERE h.FKind IN (3903, 6001)
GROUP BY l.FMaterialKey;

-- What came back finished (or went back for repair), audited or not. What the finishing workshop delivers counts for
-- the workshop that cut and sewed it.
CREATE VIEW v_delivery AS
SELECT iif(h.FKind IN (1130, 890003), 'return', 'receive') AS FStep, h.FFormDate, b.FApproveState,
  iif(h.FKind IN (890002, 890003), (SELECT FMasterKey FROM com_Details WHERE FIndex = '20102'), h.FOrganKey) AS FOrganKey,
  q.FMaterialKey, q.FColorKey, q.FSizeKey, q.FNum
FROM (SELECT FFormKey, FKind, FFormDate, FOrganKey FROM sto_Stock WHERE FKind IN (1129, 1130, 1152700)
  UNION ALL SELECT FFormKey, FKind, FFormDate, FOrganKey FROM mak_Stock) h
JOIN com_BillInfo b ON b.FFormKey = h.FFormKey
JOIN v_quantity q ON q.FFormKey = h.FFormKey;

-- FStep: plan, cut, issue, sew, receive, return. FIsOwn: in the own workshop, not at a factory.
CREATE VIEW v_production AS
SELECT p.*, o.FName AS FOrganName, o.FKey IN (SELECT FMasterKey FROM com_Details WHERE FIndex = '10604') AS FIsOwn,
  m.FCode AS FMaterialCode, m.FName AS FMaterialName, IFNULL(c.FName, '') AS FColorName, IFNULL(z.FName, '') AS FSizeName,
  p.FNum * (FStep = 'cut') AS FCutNum, p.FNum * (FStep = 'issue') AS FIssuedNum,
  p.FNum * ((FStep = 'receive') - (FStep = 'return')) AS FReceivedNum
FROM (
  SELECT FStep, FFormDate, FOrganKey, FMaterialKey, FColorKey, FSizeKey, FNum FROM mak_Work
  UNION ALL SELECT 'cut', FFormDate, FOrganKey, FMaterialKey, FColorKey, FSizeKey, FNum FROM mak_Cutting
  UNION ALL SELECT FStep, FFormDate, FOrganKey, FMaterialKey, FColorKey, FSizeKey, FNum FROM v_delivery WHERE FApproveState = 1
) p
JOIN bas_Material m ON m.FKey = p.FMaterialKey AND m.FKind = 101
LEFT JOIN bas_Organ o ON o.FKey = p.FOrganKey
LEFT JOIN bas_Items c ON c.FKey = p.FColorKey
LEFT JOIN v_size z ON z.FKey = p.FSizeKey;

-- 未裁 = 预裁 - 裁剪, 生产余数 = 裁剪 - 送货, 可用库存 = 库存数 - 欠(订)货数, and the virtual stock is the three together.
CREATE VIEW v_virtual AS
WITH figure (FMaterialKey, FColorName, FSizeName, FYCCS, FCJS, FSHS, FKCS, FXSS, FFDFHS, FYDS, FDQHS) AS (
  SELECT FMaterialKey, FColorName, FSizeName, FNum * (FStep = 'plan'), FCutNum, FReceivedNum, 0, 0, 0, 0, 0 FROM v_production
  UNION ALL SELECT FMaterialKey, FColorName, FSizeName, 0, 0, 0, FNum, 0, 0, 0, 0 FROM v_goods_move
  UNION ALL SELECT FMaterialKey, FColorName, FSizeName, 0, 0, 0, 0, FSaleNum - FSaleRetNum,
    FSaleNum * (IFNULL(FSoFormKey, '') = ''), 0, 0 FROM v_sale
  UNION ALL SELECT FMaterialKey, FColorName, FSizeName, 0, 0, 0, 0, 0, 0, FOrderNum, FQhNum FROM v_order_progress
)
SELECT FMaterialKey, m.FCode AS FMaterialCode, m.FName AS FMaterialName, k.FName AS FSKindName, s.FName AS FSeasonName,
  IFNULL(FColorName, '') AS FColorName, IFNULL((SELECT FName FROM v_size WHERE FName = FSizeName), '') AS FSizeName,
  FYCCS, FCJS, FSHS, FKCS, FXSS, FFDFHS, FYDS, FDQHS, FKCS - FDQHS + FYCCS - FSHS AS FNum
FROM figure
JOIN bas_Material m ON m.FKey = FMaterialKey AND m.FKind = 101
LEFT JOIN bas_Items k ON k.FKey = m.FSKindKey
LEFT JOIN bas_Items s ON s.FKey = m.FSeasonKey;
