SELECT '总计' AS FMaterialCode, $rep_SumSizeList$, sum(FSizeNumTotal) AS FSizeNumTotal FROM "$Rep_TempTable$"
