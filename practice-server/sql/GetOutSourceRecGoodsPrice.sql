-- The price last saved for this factory, which clients write into FOriginalprice alone; else that of the goods record.
SELECT COALESCE(
  (SELECT l.FOriginalPrice FROM sto_StockList l JOIN sto_Stock h ON h.FFormKey = l.FFormKey
    WHERE l.FMaterialKey = m.FKey AND h.FOrganKey = $rep_OrganKey$ AND h.FKind = 1129 AND l.FOriginalPrice > 0
    ORDER BY h.FUpbuildTime DESC, h.rowid DESC LIMIT 1),
  m.FPrice04, 0) AS FPrice
FROM bas_Material m WHERE m.FKey = $rep_MaterialKey$
