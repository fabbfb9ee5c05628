SELECT l.*, o.FName AS FAccCurrentName, s.FName AS FHandlerName
FROM fin_InitList l
LEFT JOIN bas_Organ o ON o.FKey = l.FOrganKey
LEFT JOIN bas_Staff s ON s.FKey = l.FHandlerKey
WHERE l.FFormKey = $rep_key$ ORDER BY l.rowid
