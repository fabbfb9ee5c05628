-- Prices and units as last agreed with this partner, else those of the material's record.
SELECT FUsePrice, FPrice, FMUnit, FUseUnit, FExRatio FROM (
  SELECT l.FUsePrice, l.FPrice, l.FMUnit, l.FuseUnit AS FUseUnit, l.FExRatio, h.FFormDate
  FROM sto_StockList l JOIN sto_Stock h ON h.FFormKey = l.FFormKey
  WHERE l.FMaterialKey = $rep_MaterialKey$ AND h.FOrganKey = $rep_OrganKey$ AND h.FKind = $kind$ AND l.FUsePrice > 0
  UNION ALL
  SELECT FUsePrice, round(FUsePrice / FExRatio, 2), FUnit, FUseUnit, FExRatio, '' FROM (
    SELECT round(IFNULL(m.$column$, 0) * IFNULL(u.FExRatio, 1), 2) AS FUsePrice, m.FUnit,
      IFNULL(u.FUseUnit, m.FUnit) AS FUseUnit, IFNULL(u.FExRatio, 1) AS FExRatio
    FROM bas_Material m LEFT JOIN bas_UseUnit u ON u.FKey = m.FKey WHERE m.FKey = $rep_MaterialKey$)
)
ORDER BY FFormDate DESC LIMIT 1
