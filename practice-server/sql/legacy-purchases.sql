-- The audited lines of the purchase bills that a route names. A price of 0 is no limit.
SELECT l.FStoreName AS FOrganName, m.FCode AS FOrganCode, m.FName AS FMaterialName, l.FSupplierName AS FDJGYSName,
  m.FBKindName AS FDName, m.FSKindName AS FXName, l.FSizeName AS FCalcuItem02, m.FMUnit, l.FNum,
  IFNULL(l.FNum02, 0) AS FNum02, l.FMoney AS FJHMoney, l.FNum * m.FRefPrice02 AS FXSMoney, l.FMoney AS FRKMoney
FROM v_line l JOIN v_style m ON m.FKey = l.FMaterialKey
WHERE l.FTable = 'sto_Stock' AND l.FKind IN ($kinds$) AND l.FApproveState = 1
  AND (IFNULL($store$, '') = '' OR instr(',' || $store$ || ',', ',' || l.FStoreName || ',') > 0)
  AND ($supplier$ = '' OR instr(',' || $supplier$ || ',', ',' || l.FSupplierName || ',') > 0)
  AND ($goods$ = '' OR instr(',' || $goods$ || ',', ',' || m.FName || ',') > 0)
  AND ($start$ IS NULL OR l.FBillDate BETWEEN $start$ AND $end$)
  AND l.FPrice BETWEEN IFNULL($lowest$ + 0, 0) AND IFNULL(NULLIF($highest$ + 0, 0), l.FPrice)
ORDER BY l.FFormDate DESC, m.FCode
