SELECT sum(FNum) AS FTotalNum, sum(FMoney) AS FTotalMoney
FROM v_report_line
WHERE FTable = $table$ AND FKind IN ($rep_kind$) $rep_condi$
