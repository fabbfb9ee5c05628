WITH cut AS (
  SELECT * FROM v_production WHERE FStep = 'cut' AND FFormDate BETWEEN $rep_StartDt$ AND $rep_EndDt$ $rep_condi$
)
SELECT '总计' AS FMaterialCode, $rep_TotalSizeList$, sum(FNum) AS FSizeNumTotal FROM cut
