-- A purchase order stores no total of its pieces.
SELECT FFormKey, FBillCode, FSupplierName, FTracer, FApproveState, FApproveStateName, FTotalNum, FTotalMoney, FFormDate,
  FUpbuilder, FUpbuildTime, FApprover, FApproveTime, FRemark,
  (SELECT total(FPieceNum) FROM pur_OrderList l WHERE l.FFormKey = b.FFormKey) AS FTotalPieceNum
FROM v_bill b
WHERE FTable = 'pur_Order' $rep_condi$
ORDER BY $rep_orderby$, FFormDate DESC
