-- The one money bill whose status key is called FApproverKey.
SELECT FFormKey, FCode, FFormDate, FApproveState, FApproverKey, FRemark, FTotalMoney,
  FOrganKey, FClientName, FOrgan3Key, FTRManKey, FHandlerKey, FHandlerName
FROM v_bill WHERE FFormKey = $rep_key$
