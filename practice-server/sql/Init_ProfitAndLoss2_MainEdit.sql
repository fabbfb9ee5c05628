SELECT FCode, FFormDate, FApproveState, FRemark, FTotalNum, FKey, FTotalMoney, FStoreKey AS StoreKey, FStoreName
FROM v_bill WHERE FFormKey = $rep_key$
