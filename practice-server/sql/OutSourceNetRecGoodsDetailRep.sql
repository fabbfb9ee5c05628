-- What each factory delivered, less what went back to it.
SELECT FPlantName, FMaterialCode, FMaterialName, FColorName, $rep_TotalSizeList$, sum(FNum) AS FSizeTotalNum
FROM (
  SELECT FPlantName, FMaterialCode, FMaterialName, FColorName, FSizeName,
    CASE FKind WHEN 1130 THEN -FNum ELSE FNum END AS FNum
  FROM v_stock_line
  WHERE FTable = 'sto_Stock' AND FKind IN (1129, 1130) AND FFormDate BETWEEN $rep_StartDate$ AND $rep_EndDate$ $rep_condi$
)
GROUP BY FPlantName, FMaterialCode, FColorName
ORDER BY FPlantName, FMaterialCode, FColorName
