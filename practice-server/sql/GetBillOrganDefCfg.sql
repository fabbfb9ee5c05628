WITH chosen AS (
  SELECT d.FFieldName, o.FKey, o.FCode, o.FName
  FROM sys_BillDefault d JOIN bas_Organ o ON o.FKey = d.FOrganKey
  WHERE d.FConfigId = $rep_ConfigId$ AND d.FUserKey = $rep_UserKey$
)
SELECT FFieldName, FKey AS FFieldValue FROM chosen
UNION ALL SELECT replace(FFieldName, 'Key', 'Name'), FName FROM chosen
UNION ALL SELECT 'FDepotCode', FCode FROM chosen WHERE FFieldName = 'FDepotKey'
