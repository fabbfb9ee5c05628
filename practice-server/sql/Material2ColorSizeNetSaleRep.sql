-- Colours and sizes that only lie in stock have a row too, so that the stock adds up to the style's.
SELECT FColorName, FSizeName, sum(FSaleNum) AS FSaleNum, sum(FSaleRetNum) AS FSaleRetNum,
  sum(FSaleNum - FSaleRetNum) AS FNetSaleNum, sum(FStockNum) AS FStockNum
FROM (
  SELECT FMaterialCode, FColorName, FSizeName, FSaleNum, FSaleRetNum, 0 AS FStockNum
  FROM v_sale WHERE FBillDate BETWEEN date($rep_DateStart$) AND date($rep_DateEnd$)
  UNION ALL
  SELECT m.FCode, s.FColorName, s.FSizeName, 0, 0, s.FNum FROM v_stock s JOIN bas_Material m ON m.FKey = s.FMaterialKey
)
WHERE 1=1 $rep_condi$
GROUP BY FColorName, FSizeName
ORDER BY FColorName, (SELECT FCode FROM bas_Items WHERE FKind = 50 AND FName = FSizeName)
