-- Each style as it stood on the last day. BQ… is what happened in the range, LJ… all up to its end.
WITH entry AS (
  SELECT FMaterialKey, iif(FIsOwn OR FStep = 'plan', '', 'factory ') || FStep AS FWhat, FNum, FFormDate FROM v_production
  UNION ALL SELECT FMaterialKey, CASE WHEN FKind IN (1004, 3924, 6021) THEN 'returned' ELSE FWay END, FNum,
    iif(FWay = 'opening', '', FFormDate) FROM v_goods_move
  UNION ALL SELECT FMaterialKey, 'owed', FQhNum, FFormDate FROM v_order_progress
), figure AS (
  SELECT FMaterialKey, FWhat, sum(FNum) AS FAll, sum(FNum * (FFormDate >= $rep_StartDate$)) AS FNow,
    FWhat IN ('opening', 'bought', 'moved', 'counted', 'sold', 'returned') AS FIsStock
  FROM entry WHERE FFormDate <= $rep_EndDate$ GROUP BY 1, 2
), style AS (
  SELECT m.FCode AS FMaterialCode, m.FName AS FMaterialName, sum((FAll - FNow) * FIsStock) AS QC, sum(FAll * FIsStock) AS CPKC,
    sum(FNow * (FWhat = 'cut')) AS CJBQCP, sum(FAll * (FWhat = 'cut')) AS CJLJCP,
    sum(FNow * (FWhat = 'issue')) AS CJBQFP, sum(FAll * (FWhat = 'issue')) AS CJLJFP,
    sum(FNow * (FWhat = 'sew')) AS FZBQCH, sum(FAll * (FWhat = 'sew')) AS FZLJCH,
    sum(FNow * ((FWhat = 'receive') - (FWhat = 'return'))) AS WDBQRK,
    sum(FAll * ((FWhat = 'receive') - (FWhat = 'return'))) AS WDLJRK,
    sum(FNow * (FWhat = 'factory cut')) AS WXBQCP, sum(FAll * (FWhat = 'factory cut')) AS WXLJCP,
    sum(FNow * (FWhat = 'factory receive')) AS WXBQHC, sum(FAll * (FWhat = 'factory receive')) AS WXLJHC,
    sum(FNow * (FWhat = 'factory return')) AS WXBQTH, sum(FAll * (FWhat = 'factory return')) AS WXLJTH,
    -sum(FNow * (FWhat = 'sold')) AS BQQS, -sum(FAll * (FWhat = 'sold')) AS LJQS,
    sum(FNow * (FWhat = 'returned')) AS BQTH, sum(FAll * (FWhat = 'returned')) AS LJTH, sum(FAll * (FWhat = 'counted')) AS SY,
    sum(FAll * ((FWhat = 'plan') - (FWhat IN ('cut', 'factory cut', 'owed')))) AS TJS
  FROM figure JOIN bas_Material m ON m.FKey = FMaterialKey AND m.FKind = 101
  GROUP BY m.FKey
)
SELECT *, CPKC + ZZKC + WXKC + TJS AS XYKC, WXKC AS CPDR FROM (
  SELECT *, CJLJCP - CJLJFP AS CJKC, CJLJFP - FZLJCH AS FZKC, FZLJCH - WDLJRK AS WDKC, CJLJCP - WDLJRK AS ZZKC,
    WXLJCP - WXLJHC + WXLJTH AS WXKC, BQQS - BQTH AS BQJX, LJQS - LJTH AS LJJX
  FROM style
)
WHERE 1=1 $rep_condi$
ORDER BY $rep_orderby$
