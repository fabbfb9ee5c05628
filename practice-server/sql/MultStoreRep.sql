SELECT * FROM (
  SELECT w.FCode AS FOrganCode, w.FName AS FOrganName, m.FMaterialCode, m.FMaterialName, s.FCalcuItem02,
    m.FPhoto1Path, m.FPhoto2Path, m.FBKindName AS FDName, m.FSKindName AS FXName, s.FNum, m.FMUnit
  FROM (
    SELECT FStoreKey, FMaterialKey, group_concat(DISTINCT NULLIF(FColorName, '')) AS FCalcuItem02, sum(FNum) AS FNum
    FROM v_goods_move GROUP BY 1, 2
  ) s
  JOIN v_store w ON w.FKey = s.FStoreKey
  JOIN v_style m ON m.FKey = s.FMaterialKey
)
WHERE 1=1 $rep_condi$
ORDER BY $rep_orderby$, FMaterialCode, FOrganCode
