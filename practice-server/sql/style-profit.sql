-- One row for each style, returns taken off, costed at its processing and material prices. Cloth is all material.
SELECT *, FXSNum * FJGPrice AS FJGMoney, FXSNum * FKCBPrice AS FJBMoney, IFNULL(round(FXSMoney / FXSNum, 4), 0) AS FXSPrice,
  FXSMoney - FXSNum * (FJGPrice + FKCBPrice) AS FLRMoney
FROM (
  SELECT FMaterialCode, FMaterialName, FXSNum, FXSMoney, IFNULL(m.FPrice04, 0) AS FJGPrice,
    COALESCE(m.FPrice20, m.FRefPrice01, 0) AS FKCBPrice
  FROM (
    SELECT FMaterialKey, FMaterialCode, FMaterialName, total(FSaleNum - FSaleRetNum) AS FXSNum,
      total(FSaleMoney - FSaleRetMoney) AS FXSMoney
    FROM v_sale
    WHERE FFormDate BETWEEN $rep_StartDate$ AND $rep_EndDate$ $rep_condi$
    GROUP BY FMaterialKey
  ) s
  JOIN bas_Material m ON m.FKey = s.FMaterialKey
)
ORDER BY $rep_orderby$, FMaterialCode
