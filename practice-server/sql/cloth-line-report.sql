-- One row for each line, whose own figures stand under the names of a bill's totals too.
SELECT FFormKey, FBillCode, FFormDate, FApproveState, FApproveStateName, FClientName, FSupplierName, FStoreName, FTRMan,
  FTracer AS FFTracer, FTel, FDeliveryAddr, FOtherMoney, FUpbuilder, FUpbuildTime, FApprover, FApproveTime, FRemark,
  FMaterialCode, FMaterialName, FColorName, FSpec, FCalcuItem01, FCalcuItem02, FCalcuItem05, FMUnit, FPrice,
  FNum, FNum AS FTotalNum, FMoney, FMoney AS FTotalMoney, FPieceNum, FNum02, IFNULL(FPieceNum, FNum02) AS FTotalNum02,
  (SELECT FUseNum002 FROM sto_StockList WHERE FKey = FLineKey) AS FUseNum002
FROM v_line
WHERE FTable = $table$ AND FKind IN ($rep_kind$) $rep_condi$
ORDER BY $rep_orderby$, FFormDate DESC, FMaterialCode
