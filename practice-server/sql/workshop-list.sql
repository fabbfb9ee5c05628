-- Clients look for the warehouse under FOrgan2Name, also that of a repair, which the goods leave.
SELECT * FROM (
  SELECT FFormKey, FCode, FBillCode, FFormDate, FApproveState, FBackPathName, FStoreName, FStorageName,
    FStoreName AS FOrgan2Name, FTotalNum, 0 AS FTotalMoney, FUpbuilder, FUpbuildTime, FApprover, FApproveTime, FRemark
  FROM v_bill WHERE FTable = $table$ AND FKind = $rep_kind$ AND FTypeIndex = $type$
)
WHERE 1=1 $rep_condi$
ORDER BY $rep_orderby$, FFormDate DESC
