-- One row for each line, whose own figures stand under the names of a bill's totals.
SELECT l.FOrganName, l.FCode, l.FApproveState, l.FApproveStateName, l.FFormDate, l.FMaterialName, l.FMaterialCode, l.FRemark,
  l.FColorName, l.FNum AS FTotalNum, l.FPieceNum AS FTotalNum02, l.FMoney AS FTotalMoney, l.FTracer AS FFTracer,
  c.FLinkMan, c.FLinkTel AS FTel, c.FOfficeAddr AS FDeliveryAddr, l.FApprover, l.FUpbuilder, l.FApproveTime
FROM v_line l LEFT JOIN bas_BRUDetail c ON c.FMasterKey = l.FPartyKey
WHERE l.FTable = 'pur_Order' $rep_condi$
ORDER BY $rep_orderby$, l.FLineKey
