SELECT FFormKey AS FSOFormKey, FCode AS FSOFormCode, date(FFormDate) AS FSOFormDate, FMaterialKey, FMaterialCode, FMaterialName,
  FOrganName AS FClientName, FOrganCode AS FClientCode, sum(FOrderNum - FSentNum) AS FNum, FPrice AS FSalePrice02,
  FSalesMan, sum(FOrderNum - FSentNum) * FPrice AS FMoney
FROM v_order_line
WHERE FPartyKey = $rep_OrganKey$ AND FKind = $rep_Kind$ AND FClosed <> 1
GROUP BY FFormKey, FMaterialKey HAVING sum(FOrderNum - FSentNum) > 0
ORDER BY FFormDate DESC, FMaterialCode
