SELECT s.FStoreName AS FOrganName, m.FCode AS FOrganCode, m.FCode AS FMaterialCode, m.FName AS FMaterialName,
  u.FSupplierName AS FDJGYSName,
  m.FBKindName AS FDName, m.FSKindName AS FXName, s.FColorName AS FCalcuItem01, s.FSizeName AS FCalcuItem02, m.FMUnit,
  sum(s.FNum) AS FNum, sum(s.FNum02) AS FNum02, sum(s.FNum) * m.FRefPrice01 AS FJHMoney,
  sum(s.FNum) * m.FRefPrice02 AS FXSMoney, sum(s.FNum) * m.FRefPrice01 AS FRKMoney
FROM v_stock s JOIN v_style m ON m.FKey = s.FMaterialKey
LEFT JOIN v_last_supplier u ON u.FMaterialKey = m.FKey
WHERE (IFNULL($store$, '') = '' OR instr(',' || $store$ || ',', ',' || s.FStoreName || ',') > 0)
  AND (IFNULL($supplier$, '') = '' OR instr(',' || $supplier$ || ',', ',' || u.FSupplierName || ',') > 0)
  AND (IFNULL($goods$, '') = '' OR instr(',' || $goods$ || ',', ',' || m.FName || ',') > 0)
  AND (IFNULL($color$, '') = '' OR instr(',' || $color$ || ',', ',' || s.FColorName || ',') > 0)
GROUP BY s.FStoreKey, m.FKey, s.FColorName, s.FSizeName ORDER BY s.FStoreName, m.FCode
