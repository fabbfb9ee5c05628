CREATE TABLE "$Rep_TempTable$" AS
SELECT FMaterialCode, FColorName, $rep_TotalSizeList$, sum(FNum) AS FSizeNumTotal
FROM v_goods_move
WHERE 1=1 $rep_condi$
GROUP BY FMaterialCode, FColorName
