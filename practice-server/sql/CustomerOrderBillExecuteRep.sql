SELECT FOrganName, FMaterialCode, FMaterialName, FCode AS FOrderBillCode, FColorName, FSizeName, FTracer,
  printf('%.0f%%', 100.0 * FSentNum / NULLIF(FOrderNum, 0)) AS FFinishRate, FSentNum AS FFhNum, FOrderNum AS FNum,
  FThNum, FQdNum, date(FDeliveryDate) AS FDeliverDate
FROM v_order_progress
WHERE FBillDate BETWEEN date($rep_OrderBillStartDate$) AND date($rep_OrderBillEndDate$) $rep_condi$
ORDER BY $rep_orderBy$, FMaterialCode, FColorCode, (SELECT FCode FROM bas_Items WHERE FKey = FSizeKey)
