-- Clients close the condition's text with a quote of their own. Size 无 stands for goods without a size.
WITH size AS (
  SELECT 'FSIZE_' || replace(FName, '"', '') AS FColumn, replace(FName, '''', '''''') AS FText, FCode
  FROM bas_Items WHERE FKind = 50 AND IFNULL(FIsDeleted, 0) = 0 AND '$rep_Condi$ <> ''
  UNION ALL SELECT 'FSIZE_无', '', 'zz' ORDER BY 3
)
SELECT group_concat(FColumn) AS FSizeList,
  group_concat('sum("' || FColumn || '") AS "' || FColumn || '"') AS FSumSizeList,
  group_concat('sum(CASE WHEN IFNULL(FSizeName, '''') = ''' || FText || ''' THEN FNum ELSE 0 END) AS "' || FColumn || '"')
    AS FTotalSizeList
FROM size
