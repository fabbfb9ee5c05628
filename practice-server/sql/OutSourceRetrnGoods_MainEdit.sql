SELECT FCode, FFormDate, FApproveState, FRemark, FTotalNum, FApproveStateKey, FTotalMoney, FTRMan,
  FOrganKey, FOrganName, FOrgan1Key, FOrgan1Name
FROM v_bill WHERE FFormKey = $rep_key$
