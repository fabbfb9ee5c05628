SELECT r.*, $rep_TotalSizeList$, sum(FNum) AS FSizeTotalNum, sum(FMoney) AS FSizeTotalMoney, sum(FNum) AS FTotalNumEx,
  sum(FMoney) AS FTotalMoneyEx, sum(FNum) AS YJNum, sum(FNum) AS FRePairNum
FROM v_stock_line r
WHERE FTable = $table$ AND FKind = $rep_kind$ AND FTypeIndex = $type$ $rep_condi$
GROUP BY FFormKey, FMasterKey, FColorKey
ORDER BY $rep_orderby$, FFormDate DESC, FCode DESC, FMaterialCode, FColorName
