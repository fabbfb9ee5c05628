SELECT FCode, FFormDate, FApproveState, FRemark, FTotalNum, FKey, FTotalMoney, FOrganKey, FSupplierName,
  FOrgan2Key, FStorageName
FROM v_bill WHERE FFormKey = $rep_key$
