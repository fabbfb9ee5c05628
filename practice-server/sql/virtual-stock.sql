SELECT * FROM (
  SELECT $by$, FMaterialName, FSKindName, FSeasonName, sum(FYCCS) AS FYCCS, sum(FCJS) AS FCJS, sum(FSHS) AS FSHS,
    sum(FCJS - FSHS) AS FSCYS, sum(FYCCS - FCJS) AS FWCS, sum(FKCS) AS FKCS, sum(FKCS - FDQHS) AS FKYKCS, sum(FXSS) AS FXSS,
    sum(FFDFHS) AS FFDFHS, sum(FYDS) AS FYDS, sum(FDQHS) AS FDQHS, sum(FNum) AS FXNKCS,
    CASE WHEN sum(FNum) > 0 THEN '有库存' WHEN sum(FNum) = 0 THEN '无库存' ELSE '负库存' END AS FXnkcStateName,
    CASE WHEN sum(FKCS - FDQHS) > 0 THEN '库存充足' WHEN sum(FKCS - FDQHS) = 0 THEN '库存平衡' ELSE '库存不足' END AS FKykcStateName
  FROM v_virtual GROUP BY $by$
)
WHERE 1=1 $rep_condi$
ORDER BY $rep_orderby$, $by$
