SELECT *, printf('%.2f%%', 100.0 * FSaleNum / $rep_TotalNum$) AS FSaleNumRatio,
  printf('%.2f%%', FSaleMoneyRatio2) AS FSaleMoneyRatio
FROM (
  SELECT FMaterialCode, FMaterialName, sum(FSaleNum) AS FSaleNum, sum(FSaleRetNum) AS FSaleRetNum,
    sum(FSaleNum - FSaleRetNum) AS FNetSaleNum, sum(FSaleMoney) AS FSaleMoney, sum(FSaleRetMoney) AS FSaleRetMoney,
    sum(FSaleMoney - FSaleRetMoney) AS FNetSaleMoney,
    round(100.0 * sum(FSaleMoney - FSaleRetMoney) / $rep_TotalMoney$, 2) AS FSaleMoneyRatio2
  FROM v_sale
  WHERE FBillDate BETWEEN date($rep_DateStart$) AND date($rep_DateEnd$) $rep_condi$
  GROUP BY FMaterialKey
)
ORDER BY $rep_OrderbyField$ DESC, FMaterialCode
