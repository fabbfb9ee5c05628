SELECT FColorKey, FSizeKey, FColorName, FSizeName, sum(FNum) AS FNum
FROM v_stock
WHERE FMaterialKey = $rep_MaterialKey$ AND (IFNULL($rep_StorageKey$, '') = '' OR FStoreKey = $rep_StorageKey$)
GROUP BY FColorKey, FSizeKey, FColorName, FSizeName
