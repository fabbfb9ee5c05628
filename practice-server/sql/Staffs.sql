SELECT * FROM bas_Staff WHERE FIsDeleted = 0 $rep_condi$ ORDER BY $rep_orderby$, FCode
