SELECT FMaterialCode, FMaterialName, sum(FSaleNum - FSaleRetNum) AS FJXSNum, sum(FSaleMoney - FSaleRetMoney) AS FJSXMoney
FROM v_sale
WHERE 1=1 $rep_condi$
GROUP BY FMaterialKey
ORDER BY $rep_orderby$, FMaterialCode
