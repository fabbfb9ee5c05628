SELECT o.FCode AS FOrganCode, o.FName AS FOrganName, o.FLinkMan, o.FLinkTel,
  sum(l.FARMoney) AS FysMoney, sum(l.FReceivedMoney) AS FskMoney, sum(l.FARMoney - l.FReceivedMoney) AS FqmMoney
FROM v_organ o JOIN v_party_ledger l ON l.FPartyKey = o.FKey
WHERE o.FOrganKind = 'KH' AND ($customer$ = '' OR instr(',' || $customer$ || ',', ',' || o.FName || ',') > 0)
GROUP BY o.FKey ORDER BY o.FCode
