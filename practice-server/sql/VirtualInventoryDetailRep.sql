SELECT * FROM (
  SELECT FMaterialCode, FColorName, FMaterialName, FSKindName, FSeasonName, $rep_TotalSizeList$, sum(FNum) AS FTotalNum,
    CASE WHEN sum(FNum) > 0 THEN '有库存' WHEN sum(FNum) = 0 THEN '无库存' ELSE '负库存' END AS FXnkcStateName
  FROM v_virtual GROUP BY FMaterialCode, FColorName
)
WHERE 1=1 $rep_condi$
ORDER BY $rep_orderby$, FMaterialCode, FColorName
