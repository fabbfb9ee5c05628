SELECT FOrganName, FMaterialCode, sum(FSaleNum) AS FXsNum, sum(FSaleRetNum) AS FThNum, sum(FSaleNum - FSaleRetNum) AS FNum
FROM v_sale
WHERE FBillDate BETWEEN date($rep_StartDate$) AND date($rep_EndDate$) $rep_condi$
GROUP BY FPartyKey, FMaterialKey
ORDER BY $rep_orderby$, FOrganName, FMaterialCode
