SELECT FCode, FFormDate, FApproveState, FRemark, FTotalNum, FKey, FStoreKey, FStoreName,
  FPartyKey AS FBackPathKey, FBackPathName
FROM v_bill WHERE FFormKey = $rep_key$
