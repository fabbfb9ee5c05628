SELECT r.*, FNum AS FTotalNumEx, FNum AS FYJNum, FNum AS FRePairNum
FROM v_stock_line r
WHERE FTable = $table$ AND FKind = $rep_kind$ AND FTypeIndex = $type$ $rep_condi$
ORDER BY $rep_orderby$, FFormDate DESC, FLineKey
