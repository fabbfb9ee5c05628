SELECT time(FFormDate) AS FBillTime, FOrganName, FMaterialCodeList, FTotalNum, FBillMoney, FRecvMoney, FDebtMoney,
  FBillCode, FBillDate
FROM v_customer_bill
WHERE 1=1 $rep_condi$
ORDER BY $rep_orderby$, FBillCode
