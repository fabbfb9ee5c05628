-- An account's type (FBit) is the way of payment. Money that names no account came by other means.
WITH paid AS (
  SELECT l.FFormKey AS FKey, a.FBit + 0 AS FWay, sum(l.FInMoney - l.FOutMoney) AS FMoney
  FROM v_cash_ledger l JOIN bas_Organ a ON a.FKey = l.FAccountKey
  GROUP BY 1, 2
)
SELECT FFormKey, FBillKind, CASE FBillKind WHEN 1 THEN '期初' WHEN 2 THEN '发货' WHEN 3 THEN '退货'
    WHEN 4 THEN iif(FKind = 5001, '收款', '付款') ELSE iif(FKind = 5008, '其他应收', '其他应付') END AS FBillKindName,
  FBillCode, FBillDate, FOrganName, FTotalNum, FBillMoney AS FTotalMoney, FRecvMoney AS FRecMoney, FDebtMoney,
  FDebtMoney + FRecvMoney - FBillMoney AS FOtherOddMoney, FOddMoney,
  total(FMoney) FILTER (WHERE FWay = 0) AS FReceiveType0, total(FMoney) FILTER (WHERE FWay = 1) AS FReceiveType1,
  total(FMoney) FILTER (WHERE FWay = 2) AS FReceiveType2, total(FMoney) FILTER (WHERE FWay = 3) AS FReceiveType3,
  total(FMoney) FILTER (WHERE FWay = 4) AS FReceiveType4,
  FRecvMoney - total(FMoney) FILTER (WHERE FWay BETWEEN 0 AND 4) AS FReceiveType5
FROM v_customer_bill LEFT JOIN paid ON FKey = FFormKey
WHERE FBillDate BETWEEN date($rep_StartDate$) AND date($rep_EndDate$) $rep_condi$
GROUP BY FPartyKey, FFormKey
ORDER BY FFormDate DESC, FBillCode
