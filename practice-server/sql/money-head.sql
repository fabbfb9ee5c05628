-- Without FKey and FTotalNum, which a company's server doesn't give for these bills either.
SELECT FFormKey, FCode, FFormDate, FApproveState, FApproveKey, FRemark, FTotalMoney, FOddMoney, FText01,
  FOrganKey, FOrgan1Key, FOrgan2Key, FOrgan3Key, FOrgan4Key, FOrgan1FName, FOrgan4FName, FSupplierName,
  FTRManKey, FHandlerKey, FHandlerName, FYearKey, FSeasonKey
FROM v_bill WHERE FFormKey = $rep_key$
