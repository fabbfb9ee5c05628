-- The colours of each style, then its subtotal.
WITH cut AS (
  SELECT * FROM v_production WHERE FStep = 'cut' AND FFormDate BETWEEN $rep_StartDt$ AND $rep_EndDt$ $rep_condi$
)
SELECT FMaterialCode AS FStyle, 0 AS FIsSubtotal, FMaterialCode, FColorName, $rep_TotalSizeList$, sum(FNum) AS FSizeNumTotal
FROM cut GROUP BY FMaterialCode, FColorName
UNION ALL
SELECT FMaterialCode, 1, FMaterialCode || '小计', '', $rep_TotalSizeList$, sum(FNum) FROM cut GROUP BY FMaterialCode
ORDER BY FStyle, FIsSubtotal, FColorName
