SELECT FFormKey AS FSourceFormKey, FCode AS FSourceFormCode, FFormDate, FMaterialKey, FMaterialCode, FMaterialName,
  FOrganName AS FClientName, FOrganCode AS FClientCode, sum(FNum) AS FNum, FMUnit AS FUnit, FPrice AS FSalePrice02,
  FDiscount AS FDiscount02, FPrice AS FPrice03
FROM v_sale
WHERE FPartyKey = $rep_OrganKey$ AND FKind = $rep_Kind$
GROUP BY FFormKey, FMaterialKey HAVING sum(FNum) > 0
ORDER BY FFormDate DESC, FMaterialCode
