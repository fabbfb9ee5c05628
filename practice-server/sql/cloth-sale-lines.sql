SELECT FOrganName, FCode, FApproveState, FApproveStateName, FFormDate, FStoreName, FMaterialName, FMaterialCode, FRemark,
  FColorName, FNum AS FTotalNum, FNum02 AS FTotalNum02, FMoney AS FTotalMoney, FPrice, FOtherMoney, FLinkMan, FTRMan, FTel,
  (SELECT FCreditLimit FROM bas_BRCooperation c WHERE c.FMasterKey = FPartyKey) AS FCreditLimit, FDeliveryAddr, FApprover,
  FUpbuilder, FApproveTime
FROM v_line
WHERE FTable = $table$ AND FKind = $rep_kind$ $rep_condi$
ORDER BY $rep_orderby$, FCode, FLineKey
