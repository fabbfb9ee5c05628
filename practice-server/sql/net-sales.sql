SELECT FOrganName, FMaterialCode, FMaterialName, FBillDate AS FFormDate, FColorName, FSizeName,
  sum(FSaleNum) AS FFhNum, sum(FSaleRetNum) AS FThNum, sum(FSaleNum - FSaleRetNum) AS FNetSalesNum,
  round(total(FSaleMoney) / sum(FSaleNum), 2) AS FFhPrice, round(total(FSaleRetMoney) / sum(FSaleRetNum), 2) AS FThPrice,
  sum(FSaleMoney) AS FFhMoney, sum(FSaleRetMoney) AS FThMoney, sum(FSaleMoney - FSaleRetMoney) AS FNetSalesMoney
FROM v_sale
WHERE FBillDate BETWEEN date($rep_StartDate$) AND date($rep_EndDate$) $rep_condi$
GROUP BY FPartyKey, FMaterialKey, $groups$
ORDER BY $rep_orderby$, FOrganName, FMaterialCode, $groups$
