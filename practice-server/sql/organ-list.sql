SELECT * FROM v_organ WHERE FOrganKind = $rep_OrganKind$ AND IFNULL(FIsDeleted, 0) = 0 $rep_condi$ ORDER BY $rep_orderby$, FCode
