SELECT max(FPrice) AS FMaxPriceByMaterial, min(FPrice) AS FMinPriceByMaterial,
  max(CASE WHEN FPartyKey = $rep_OrganKey$ THEN FPrice END) AS FMaxPriceByOrgan,
  min(CASE WHEN FPartyKey = $rep_OrganKey$ THEN FPrice END) AS FMinPriceByOrgan
FROM v_sale
WHERE FMaterialKey = $rep_MaterialKey$ AND FFormKey <> $rep_FormKey$ AND FIsSale AND FPrice > 0
HAVING count(*) > 0
