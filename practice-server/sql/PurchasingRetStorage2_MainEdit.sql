-- The warehouse that the goods leave is saved as FOrgan1Key and read as FOrgan2Key.
SELECT FKey, FCode, FFormDate, FApproveState, FRemark, FTotalNum, FTotalMoney, FOrganKey, FSupplierName,
  FOrgan1Key AS FOrgan2Key, FStoreName
FROM v_bill WHERE FFormKey = $rep_key$
