SELECT FOrganName, FMaterialCode, FMaterialName, FColorName, sum(FCutNum) AS FCJName, sum(FReceivedNum) AS FRKNum,
  sum(FCutNum - FReceivedNum) AS FCYName
FROM v_production
WHERE FStep <> 'plan' $rep_condi$
GROUP BY FOrganKey, FMaterialKey, FColorName
ORDER BY $rep_orderby$, FMaterialCode, FColorName, FOrganName
