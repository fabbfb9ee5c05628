SELECT * FROM v_style WHERE FIsDeleted = 0 AND FKind IN (100, 105) $rep_condi$ ORDER BY $rep_orderby$, FCode
