SELECT FFormKey, FBillCode, FStoreName, FSupplierName, FTRMan, FApproveState, FApproveStateName, FTotalNum, FTotalNum02,
  FTotalMoney, FPayMoney, FOtherMoney, FPayAccName, FFormDate, FUpbuilder, FUpbuildTime, FApprover, FApproveTime, FRemark,
  (SELECT FLinkTel FROM bas_BRUDetail WHERE FMasterKey = b.FPartyKey) AS FTel
FROM v_bill b
WHERE FTable = 'sto_Stock' AND FKind IN (6001, 6002) $rep_condi$
ORDER BY $rep_orderby$, FFormDate DESC
