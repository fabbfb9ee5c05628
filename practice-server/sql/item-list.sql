SELECT * FROM bas_Items WHERE FKind = $rep_Kind$ AND IFNULL(FIsDeleted, 0) = 0 $rep_condi$ ORDER BY $rep_orderby$, FCode
