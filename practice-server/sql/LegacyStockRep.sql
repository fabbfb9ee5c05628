SELECT s.FStoreName AS FOrganName, m.FCode AS FOrganCode, m.FCode AS FMaterialCode, m.FName AS FMaterialName,
  (SELECT b.FSupplierName FROM v_line b WHERE b.FMaterialKey = m.FKey AND b.FKind IN (3903, 6001) LIMIT 1) AS FDJGYSName,
  m.FBKindName AS FDName, m.FSKindName AS FXName, s.FColorName AS FCalcuItem01, s.FSizeName AS FCalcuItem02, m.FMUnit,
  sum(s.FNum) AS FNum, sum(s.FNum02) AS FNum02, sum(s.FNum) * m.FRefPrice01 AS FJHMoney,
  sum(s.FNum) * m.FRefPrice02 AS FXSMoney, sum(s.FNum) * m.FRefPrice01 AS FRKMoney
FROM v_stock s JOIN v_style m ON m.FKey = s.FMaterialKey
WHERE (IFNULL($store$, '') = '' OR instr(',' || $store$ || ',', ',' || s.FStoreName || ',') > 0)
  AND (IFNULL($goods$, '') = '' OR instr(',' || $goods$ || ',', ',' || m.FName || ',') > 0)
  AND (IFNULL($color$, '') = '' OR instr(',' || $color$ || ',', ',' || s.FColorName || ',') > 0)
GROUP BY s.FStoreKey, m.FKey, s.FColorName, s.FSizeName ORDER BY s.FStoreName, m.FCode
