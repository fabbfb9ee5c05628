SELECT * FROM v_bill
WHERE FTable = $table$ AND FKind IN ($rep_kind$) AND IFNULL(FTypeIndex, 1) = $type$ $rep_condi$
ORDER BY $rep_orderby$, FFormDate DESC
