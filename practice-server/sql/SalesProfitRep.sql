-- One row for each customer and style, costed at the style's reference price.
SELECT *, FJXSNum * FCBPrice AS FCBMoney, FXSMoney - FJXSNum * FCBPrice AS FLRMoney FROM (
  SELECT FOrganName, FMaterialCode, total(FSaleNum) AS FXSNum, total(FSaleRetNum) AS FTHNum,
    total(FSaleNum - FSaleRetNum) AS FJXSNum, total(FSaleMoney - FSaleRetMoney) AS FXSMoney,
    (SELECT IFNULL(FRefPrice01, 0) FROM bas_Material WHERE FKey = FMaterialKey) AS FCBPrice
  FROM v_sale
  WHERE FFormDate BETWEEN $rep_StartDate$ AND $rep_EndDate$ $rep_condi$
  GROUP BY FPartyKey, FMaterialKey
)
ORDER BY $rep_orderby$, FOrganName, FMaterialCode
