-- What is left of a shipment after the returns that name it.
SELECT s.FColorKey, s.FSizeKey, s.FMUnit AS FUnit, sum(s.FNum) - IFNULL((
  SELECT sum(q.FNum) FROM sto_StockList q JOIN sto_Stock h ON h.FFormKey = q.FFormKey AND h.FKind IN (1004, 3924)
  JOIN com_BillInfo b ON b.FFormKey = h.FFormKey AND b.FApproveState = 1
  WHERE q.FSoFormKey = s.FFormKey AND q.FMaterialKey = s.FMaterialKey AND q.FColorKey = s.FColorKey AND q.FSizeKey = s.FSizeKey
), 0) AS FNum
FROM sto_StockList s WHERE s.FFormKey = $rep_FormKey$ AND s.FMaterialKey = $rep_MaterialKey$
GROUP BY s.FColorKey, s.FSizeKey HAVING FNum > 0
