SELECT FMaterialKey AS FKhKey, FOriginalPrice, FPrice, FDiscount, sum(FOrderNum - FSentNum) AS FNum, FColorName AS FCalcuItem02, FMUnit
FROM v_order_line WHERE FFormKey = $rep_key$
GROUP BY FMaterialKey, FColorName HAVING sum(FOrderNum - FSentNum) > 0
