-- Opening stock counts into 期初 whatever its date. What is neither sold nor counted came in, or went to another warehouse.
WITH move AS (
  SELECT *, CASE WHEN FKind IN (1125, 3900) OR FFormDate < $rep_StartDate$ THEN 'before'
    WHEN FKind IN (1003, 3923, 6020, 1004, 3924, 6021) THEN 'sold' WHEN FKind IN (1124, 3907) THEN 'counted' ELSE 'in' END AS FWay
  FROM v_goods_move WHERE FKind IN (1125, 3900) OR FFormDate <= $rep_EndDate$
)
SELECT FMaterialCode, FMaterialName, sum(FNum * (FWay = 'before')) AS FQCNum, sum(FNum * (FWay = 'in')) AS FJRKNum,
  -sum(FNum * (FWay = 'sold')) AS FJXSNum, sum(FNum * (FWay = 'counted')) AS FSYNum, sum(FNum) AS FQMNum
FROM move
WHERE 1=1 $rep_condi$
GROUP BY FMaterialKey
ORDER BY $rep_orderby$, FMaterialCode
