-- Opening stock counts into 期初 whatever its date. Transfers cancel out.
WITH move AS (
  SELECT *, iif(FFormDate < $rep_StartDate$, 'opening', FWay) AS FPart
  FROM v_goods_move WHERE FWay = 'opening' OR FFormDate <= $rep_EndDate$
)
SELECT FMaterialCode, FMaterialName, sum(FNum * (FPart = 'opening')) AS FQCNum,
  sum(FNum * (FPart IN ('bought', 'moved'))) AS FJRKNum, -sum(FNum * (FPart = 'sold')) AS FJXSNum,
  sum(FNum * (FPart = 'counted')) AS FSYNum, sum(FNum) AS FQMNum
FROM move
WHERE 1=1 $rep_condi$
GROUP BY FMaterialKey
ORDER BY $rep_orderby$, FMaterialCode
