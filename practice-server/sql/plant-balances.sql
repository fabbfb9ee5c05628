SELECT FOrganKey, FOrganName, FAreaName AS FAearName, FLinkMan, FLinkTel,
  FBilled AS FYfMoney, FSettled AS FSfMoney, FOwed AS FQmYfMoney
FROM v_balance
WHERE FOrganKind = $rep_OrganKind$ $rep_condi$ ORDER BY $rep_orderby$, FOrganCode
