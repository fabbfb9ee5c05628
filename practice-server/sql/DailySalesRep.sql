SELECT FBillDate AS FFormDate, FMaterialCode, FMaterialName, sum(FSaleNum) AS XSNum, sum(FSaleMoney) AS XSMoney,
  sum(FSaleRetNum) AS THNum, sum(FSaleRetMoney) AS THMoney,
  sum(FSaleNum - FSaleRetNum) AS FXSNum, sum(FSaleMoney - FSaleRetMoney) AS FXSMoney
FROM v_sale
WHERE FBillDate BETWEEN date($rep_StartDate$) AND date($rep_EndDate$) $rep_condi$
GROUP BY FBillDate, FMaterialKey
ORDER BY $rep_orderby$, FBillDate, FMaterialCode
