-- Both days count whole. The balance is that at the end of the last.
SELECT a.*, IFNULL(l.FInMoney, 0) AS FInMoney, IFNULL(l.FOutMoney, 0) AS FOutMoney, IFNULL(l.FEndMoney, 0) AS FEndMoney
FROM v_account a
LEFT JOIN (
  SELECT FAccountKey, total(FInMoney) FILTER (WHERE date(FFormDate) >= $rep_StartDate$) AS FInMoney,
    total(FOutMoney) FILTER (WHERE date(FFormDate) >= $rep_StartDate$) AS FOutMoney,
    total(FInMoney) - total(FOutMoney) AS FEndMoney
  FROM v_cash_ledger WHERE date(FFormDate) <= $rep_EndDate$ GROUP BY 1
) l ON l.FAccountKey = a.FOrganKey
WHERE 1=1 $rep_condi$ ORDER BY $rep_orderby$, FAccCode
