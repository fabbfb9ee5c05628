SELECT r.*, $state$ AS FApproveStateEx
FROM v_report_line r
WHERE FTable = $table$ AND FKind IN ($rep_kind$) $rep_condi$
ORDER BY $rep_orderby$
