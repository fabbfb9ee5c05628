-- The balances before and after the period, not the sums of the running ones.
SELECT total(FBefore) AS FSqMoney, total(FBqMoney) AS FBqMoney, total(FBefore + FBqMoney) AS FQmMoney FROM "$Rep_TempTable$"
