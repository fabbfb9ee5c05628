-- What customers bought, beside what all warehouses still hold of these colours and sizes.
WITH sold AS (
  SELECT FPartyKey, FOrganName, FMaterialKey, FMaterialCode, FMaterialName, FColorName, FSizeName,
    sum(FSaleNum) AS FSaleNum, sum(FSaleRetNum) AS FSaleRetNum
  FROM v_sale
  WHERE FBillDate BETWEEN date($rep_DateStart$) AND date($rep_DateEnd$) $rep_condi$
  GROUP BY FPartyKey, FMaterialKey, FColorName, FSizeName
), stock AS (
  SELECT FMaterialKey AS FKey, FColorName AS FColor, FSizeName AS FSize, sum(FNum) AS FNum FROM v_stock GROUP BY 1, 2, 3
)
SELECT FOrganName, FMaterialCode, FMaterialName, FColorName, FSizeName, sum(FSaleNum) AS FSaleNum,
  sum(FSaleRetNum) AS FSaleRetNum, sum(FSaleNum - FSaleRetNum) AS FNetSaleNum, total(FNum) AS $stock$
FROM sold LEFT JOIN stock ON FKey = FMaterialKey AND FColor IS FColorName AND FSize IS FSizeName
GROUP BY $groups$
ORDER BY FOrganName, FMaterialCode, FColorName, (SELECT FCode FROM bas_Items WHERE FKind = 50 AND FName = FSizeName)
