SELECT * FROM (
  SELECT s.FStoreName, s.FMaterialCode, s.FMaterialName, s.FColorName, s.FSizeName, sum(s.FNum) AS FNum, m.FUnit AS FMUnit,
    m.FRefPrice01, m.FPrice02, sum(s.FNum) * m.FRefPrice01 AS CKMoney, sum(s.FNum) * m.FPrice02 AS XSMoney
  FROM v_goods_move s JOIN bas_Material m ON m.FKey = s.FMaterialKey
  GROUP BY s.FStoreKey, m.FKey, s.FColorName, s.FSizeName
)
WHERE 1=1 $rep_condi$
ORDER BY $rep_orderby$, FStoreName, FMaterialCode, FColorName, FSizeName
