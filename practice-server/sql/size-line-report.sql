SELECT r.*, $rep_TotalSizeList$, sum(FNum) AS FSizeTotalNum, sum(FMoney) AS FSizeTotalMoney, $state$ AS FApproveStateEx
FROM v_report_line r
WHERE FTable = $table$ AND FKind IN ($rep_kind$) $rep_condi$
GROUP BY FFormKey, FMasterKey, FMaterialKey, FColorKey, FColorName
ORDER BY $rep_orderby$
