SELECT FOrganKey, FOrganName, FBilled AS FysMoney, FSettled AS FskMoney, FOwed AS qmyyk, FLinkMan, FLinkTel
FROM v_balance
WHERE FOrganKind = 'GYS' $rep_condi$ ORDER BY $rep_orderby$, FOrganCode
