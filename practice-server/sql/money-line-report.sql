SELECT * FROM v_money_line WHERE FKind = $kind$ $rep_condi$
ORDER BY $rep_orderby$, FFormDate DESC, FBillCode DESC, FSorted
