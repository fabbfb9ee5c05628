SELECT FBillDate AS FFormDate, FOrganName, FMaterialCode, FMaterialName, FColorName, $rep_TotalSizeList$, sum(FNum) AS FQhNum
FROM (
  SELECT FBillDate, FPartyKey, FOrganName, FMaterialCode, FMaterialName, FColorName, FSizeName, FQhNum AS FNum
  FROM v_order_progress WHERE FQhNum <> 0 $rep_condi$
)
GROUP BY $groups$ ORDER BY $groups$
