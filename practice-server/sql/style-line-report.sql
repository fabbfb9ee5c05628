-- One row for each style and colour of a bill, under the names of the bill's own totals.
SELECT FCodeEx, FCode AS FBillCode, FFormDateEx, FOrganNameEx, FStoreNameEx, FMaterialCode, FMaterialName, FColorName,
  FMUnit, FPrice, sum(FNum) AS FTotalNumEx, sum(FMoney) AS FTotalMoneyEx, FTRManEx, FHandlerName, FDeliveryDateEx, FIsProduceEx, FuturesFlagEx,
  FApproveStateEx, FApproverEx, FApproveTimeEx, FRemark
FROM v_report_line
WHERE FTable = $table$ AND FKind IN ($rep_kind$) $rep_condi$
GROUP BY FFormKey, FMasterKey, FMaterialKey, FColorKey, FColorName
ORDER BY $rep_orderby$
