SELECT FMaterialKey, FMaterialCode, FMaterialName, sum(FOrderNum) AS FDhNum, sum(FMoney) AS FDhMoney,
  sum(FSentNum) AS FFhNum, sum(FThNum) AS FThNum, sum(FQhNum) AS FQhNum
FROM v_order_progress
WHERE 1=1 $rep_condi$
GROUP BY FMaterialKey ORDER BY FMaterialCode
