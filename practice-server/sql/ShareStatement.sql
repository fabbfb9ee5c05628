SELECT date(FFormDate) AS FBillDate, * FROM v_party_ledger
WHERE FPartyKey = $key$ AND FFormDate BETWEEN $start$ AND $end$
ORDER BY FFormDate
