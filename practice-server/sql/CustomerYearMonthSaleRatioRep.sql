SELECT *, printf('%.2f%%', 100.0 * FTotalSaleNum / $rep_TotalNum$) AS FSaleNumRatio2,
  printf('%.2f%%', FSaleMoneyRatio) AS FSaleMoneyRatio2
FROM (
  SELECT FOrganName, strftime('%Y', FBillDate) + 0 AS FYear, strftime('%m', FBillDate) + 0 AS FMonth, FMaterialCode,
    FMaterialName, sum(FSaleNum - FSaleRetNum) AS FTotalSaleNum, sum(FSaleMoney - FSaleRetMoney) AS FTotalSaleMoney,
    round(100.0 * sum(FSaleMoney - FSaleRetMoney) / $rep_TotalMoney$, 2) AS FSaleMoneyRatio
  FROM v_sale
  WHERE FBillDate BETWEEN date($rep_DateStart$) AND date($rep_DateEnd$) $rep_condi$
  GROUP BY FPartyKey, FYear, FMonth, FMaterialKey
)
ORDER BY $rep_OrderbyField$ DESC, FOrganName, FYear, FMonth, FMaterialCode
