SELECT FKey, FCatalogIndex, FTypeIndex, FCaption, FCaption AS FName
FROM sys_Type
WHERE $rep_TypeIndex$ IS NULL OR FCatalogIndex = CAST($rep_TypeIndex$ AS INTEGER)
ORDER BY FCatalogIndex, FTypeIndex
