SELECT *, iif(FQmMoney = 0, '结清', iif(FQmMoney > 0, '结欠 ', '结余 ') || rtrim(rtrim(printf('%.2f', abs(FQmMoney)), '0'), '.'))
  AS FQmMoneyRemark
FROM v_customer_day
WHERE 1=1 $rep_condi$
ORDER BY $rep_orderby$, FFormDate, FOrganName
