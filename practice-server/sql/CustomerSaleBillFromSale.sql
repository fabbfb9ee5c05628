SELECT FMaterialKey AS FKhKey, FOriginalPrice, FPrice, FDiscount, FNum, FCalcuItem02, FMUnit
FROM sto_StockList WHERE FFormKey = $rep_key$ ORDER BY rowid
