-- The colours of each style, then its subtotal.
SELECT FMaterialCode AS FStyle, 0 AS FIsSubtotal, FMaterialCode, FColorName, $rep_SumSizeList$, FSizeNumTotal
FROM "$Rep_TempTable$" GROUP BY FMaterialCode, FColorName
UNION ALL
SELECT FMaterialCode, 1, FMaterialCode || '小计', '', $rep_SumSizeList$, sum(FSizeNumTotal)
FROM "$Rep_TempTable$" GROUP BY FMaterialCode
ORDER BY FStyle, FIsSubtotal, FColorName
