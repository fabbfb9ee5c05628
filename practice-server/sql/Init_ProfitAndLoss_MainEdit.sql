SELECT FCode, FFormDate, FApproveState, FRemark, FTotalNum, FKey, FTotalMoney, FStoreKey AS FStorageKey, FStorageName
FROM v_bill WHERE FFormKey = $rep_key$
