SELECT FColorKey, FSizeKey, sum(FOrderNum - FSentNum) AS FNum, FMUnit AS FUnit
FROM v_order_line WHERE FFormKey = $rep_FormKey$ AND FMaterialKey = $rep_MaterialKey$
GROUP BY FColorKey, FSizeKey HAVING sum(FOrderNum - FSentNum) > 0
