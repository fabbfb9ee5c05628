-- Opening stock counts into 期初 whatever its date.
WITH move AS (
  SELECT *, iif(FWay = 'opening' OR FFormDate < $rep_StartDate$, 'opening', FWay || iif(FNum < 0, ' out', ' in')) AS FPart
  FROM v_material_move WHERE FWay = 'opening' OR FFormDate <= $rep_EndDate$
), lot AS (
  SELECT FMaterialKey, FColorName, FSpecName, FStoreName AS FStorageName,
    (SELECT FCode FROM bas_Items WHERE FKey = FColorKey) AS FColorCode,
    sum(FNum * (FPart = 'opening')) AS FQcNum, sum(FNum02 * (FPart = 'opening')) AS FQcNum2,
    sum(FNum * (FPart = 'bought in')) AS FCgrkNum, sum(FNum02 * (FPart = 'bought in')) AS FCgrkNum2,
    -sum(FNum * (FPart = 'bought out')) AS FCgthNum, -sum(FNum02 * (FPart = 'bought out')) AS FCgthNum2,
    sum(FNum * (FPart = 'moved in')) AS FDbrkNum, sum(FNum02 * (FPart = 'moved in')) AS FDbrkNum2,
    -sum(FNum * (FPart = 'moved out')) AS FDbckNum, -sum(FNum02 * (FPart = 'moved out')) AS FDbckNum2,
    sum(FNum * (FPart = 'counted in')) AS FByNum, sum(FNum02 * (FPart = 'counted in')) AS FByNum2,
    -sum(FNum * (FPart = 'counted out')) AS FBsNum, -sum(FNum02 * (FPart = 'counted out')) AS FBsNum2,
    -sum(FNum * (FPart = 'sold out')) AS FXsckNum, -sum(FNum02 * (FPart = 'sold out')) AS FXsckNum2,
    sum(FNum * (FPart = 'sold in')) AS FXsthNum, sum(FNum02 * (FPart = 'sold in')) AS FXsthNum2,
    sum(FNum) AS FQmNum, sum(FNum02) AS FQmNum2
  FROM move GROUP BY 1, 2, 3, 4
)
SELECT * FROM (
  SELECT m.FMaterialCode, m.FMaterialName, m.FBKindName, m.FSKindName, m.FMUnit, u.FSupplierName, l.*,
    m.FRefPrice01 AS FCostPrice, round(l.FQmNum * m.FRefPrice01, 2) AS FCostMoney
  FROM lot l
  JOIN v_style m ON m.FKey = l.FMaterialKey
  LEFT JOIN v_last_supplier u ON u.FMaterialKey = m.FKey
)
WHERE 1=1 $rep_condi$
ORDER BY FMaterialCode, FColorName, FSpecName, FStorageName
