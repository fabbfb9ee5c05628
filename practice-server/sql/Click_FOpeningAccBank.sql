SELECT * FROM v_organ
WHERE FOrganKind = 'YH' AND FName IN (SELECT FOpeningAccBank FROM v_account) $rep_condi$ ORDER BY $rep_orderby$, FCode
