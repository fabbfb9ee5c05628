-- Cells of which this shipment, with the audited ones before it, sends more than its order asks for.
SELECT FMaterialName, FMaterialCode, FColorName, FSizeName, FOrderNum, FSentNum + FHere AS FSendNum
FROM (
  SELECT o.FMaterialName, o.FMaterialCode, o.FColorName, o.FSizeName, o.FOrderNum, o.FSentNum, (
    SELECT sum(l.FNum) FROM sto_StockList l
    WHERE l.FFormKey = $rep_FormKey$ AND l.FSoFormKey = o.FFormKey AND l.FMaterialKey = o.FMaterialKey
      AND IFNULL(l.FColorKey, '') = IFNULL(o.FColorKey, '') AND IFNULL(l.FSizeKey, '') = IFNULL(o.FSizeKey, '')
      AND IFNULL(l.FCalcuItem02, '') = IFNULL(o.FCalcuItem02, '')
  ) AS FHere
  FROM v_order_line o
  WHERE o.FFormKey IN (SELECT FSoFormKey FROM sto_StockList WHERE FFormKey = $rep_FormKey$)
)
WHERE FHere > 0 AND FSentNum + FHere > FOrderNum
