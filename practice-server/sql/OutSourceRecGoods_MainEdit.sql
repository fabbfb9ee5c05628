SELECT FCode, FFormDate, FApproveState, FRemark, FTotalNum, FApproveStateKey, FTotalMoney, FTRMan,
  FOrganKey, FOrganName, FOrgan2Key, FOrgan2Name
FROM v_bill WHERE FFormKey = $rep_key$
