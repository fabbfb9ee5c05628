-- The order's price, else the last one agreed with this party, else the one of the goods record.
SELECT price.FPrice, price.FUnit AS FMUnit
FROM (
  SELECT m.FUnit, COALESCE(
    (SELECT FPrice FROM sal_orderList WHERE FFormKey = $rep_OrderKey$ AND FMaterialKey = m.FKey LIMIT 1),
    (SELECT l.FPrice FROM $lines$ l JOIN $heads$ h ON h.FFormKey = l.FFormKey
      WHERE l.FMaterialKey = m.FKey AND h.FOrganKey = $rep_OrganKey$ AND h.FKind IN ($kinds$) AND l.FPrice > 0
      ORDER BY h.FFormDate DESC LIMIT 1),
    m.$column$, 0) AS FPrice
  FROM bas_Material m WHERE m.FKey = $rep_MaterialKey$
) price
