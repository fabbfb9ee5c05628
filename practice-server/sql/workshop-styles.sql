SELECT l.*, m.FCode AS FMaterialCode, m.FName AS FMaterialName, g.FName AS RePairGroupName
FROM $lines$ l
LEFT JOIN bas_Material m ON m.FKey = l.FMaterialKey
LEFT JOIN bas_Organ g ON g.FKey = l.FOrgan1Key
WHERE l.FFormKey = $rep_key$
ORDER BY l.rowid
