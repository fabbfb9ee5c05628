-- The lines of one style each. Row editions have no others.
SELECT l.*, m.FCode AS FMaterialCode, m.FName AS FMaterialName
FROM (
  SELECT FSorted, FKey, FFormKey, FMaterialKey, FMUnit, FNum, FOriginalPrice, FDiscount, FPrice, FUnitPrice, FMoney, FRemark,
    FSoFormKey, FOrdMasterKey, NULL AS FCalcuItem01, NULL AS FCalcuItem02, NULL AS FTempText01
  FROM v_style_line WHERE FFormKey = $rep_key$
  UNION ALL
  SELECT FSorted, FKey, FFormKey, FMaterialKey, FMUnit, FNum, FOriginalPrice, FDiscount, FPrice, FUnitPrice, FMoney, FRemark,
    FSoFormKey, NULL, FCalcuItem01, FCalcuItem02, FTempText01
  FROM v_goods_line
  WHERE FFormKey = $rep_key$ AND NOT EXISTS (SELECT 1 FROM v_style_line WHERE FFormKey = $rep_key$)
) l
LEFT JOIN bas_Material m ON m.FKey = l.FMaterialKey
ORDER BY l.FSorted
