-- A customer's balances count once: that before his first day, and that after his last.
SELECT total(FSqMoney * FIsFirst) AS FSqMoney, total(FSaleNum) AS FSaleNum, total(FSaleMoney) AS FSaleMoney,
  total(FSaleRetNum) AS FSaleRetNum, total(FSaleRetMoney) AS FSaleRetMoney, total(FTotalNum) AS FTotalNum,
  total(FBillMoney) AS FBillMoney, total(FRecvMoney) AS FRecvMoney, total(FDebtMoney) AS FDebtMoney,
  total(FQmMoney * FIsLast) AS FQmMoney
FROM (
  SELECT *, FFormDate = min(FFormDate) OVER customer AS FIsFirst, FFormDate = max(FFormDate) OVER customer AS FIsLast
  FROM v_customer_day WHERE 1=1 $rep_condi$ WINDOW customer AS (PARTITION BY FPartyKey)
)
