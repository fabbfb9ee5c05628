-- Returned goods count below 0, as in their bill's row of the daily report.
SELECT FMaterialCode, FMaterialName, sum(FSaleNum - FSaleRetNum) AS FNum, FPrice, sum(FSaleMoney - FSaleRetMoney) AS FMoney
FROM v_sale
WHERE FFormKey = $rep_Key$
GROUP BY FMaterialKey, FPrice ORDER BY FMaterialCode
