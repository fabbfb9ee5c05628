SELECT *, CASE FOrderState WHEN 0 THEN '未发货' WHEN 1 THEN '部分发货' ELSE '全部发货' END AS FOrderStateName
FROM (
  -- The state is asked for as a text; only a column with a type finds it so.
  SELECT FOrganName, FMaterialCode, FMaterialName, group_concat(DISTINCT FTracer) AS FTracer,
    CAST(iif(sum(FSentNum) = 0, 0, iif(sum(FSentNum) < sum(FOrderNum), 1, 2)) AS INTEGER) AS FOrderState,
    sum(FOrderNum) AS FDhNum, sum(FSentNum) AS FFhNum, sum(FMoney) AS FTotalMoney, sum(FQhNum) AS FQhNum,
    FBillDate AS FHFFormDate, FBillDate AS FFormDate, FCode
  FROM v_order_progress
  WHERE $rep_OrderBillStartDate$ IS NULL
    OR FBillDate BETWEEN date($rep_OrderBillStartDate$) AND date($rep_OrderBillEndDate$)
  GROUP BY $groups$
)
WHERE 1=1 $rep_condi$
ORDER BY $rep_orderBy$, FMaterialCode, FCode
