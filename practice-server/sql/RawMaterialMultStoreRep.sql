SELECT * FROM (
  SELECT m.FMaterialCode, m.FMaterialName, s.FColorName AS FCalcuItem02, s.FSpecName AS FCalcuItem01, s.FStoreName,
    m.FPhoto1Path, m.FPhoto2Path, m.FMUnit, s.FNum, s.FNum02
  FROM (
    SELECT FMaterialKey, FColorName, FSpecName, FStoreName, sum(FNum) AS FNum, sum(FNum02) AS FNum02
    FROM v_material_move GROUP BY 1, 2, 3, 4
  ) s
  JOIN v_style m ON m.FKey = s.FMaterialKey
)
WHERE 1=1 $rep_condi$
ORDER BY $rep_orderby$, FCalcuItem02, FCalcuItem01, FStoreName
