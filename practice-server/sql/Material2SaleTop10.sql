SELECT FMaterialCode AS FCode, FMaterialName AS FName, sum(FSaleNum - FSaleRetNum) AS FNum
FROM v_sale GROUP BY FMaterialKey ORDER BY 3 DESC LIMIT 10
