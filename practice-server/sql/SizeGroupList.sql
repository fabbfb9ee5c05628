SELECT g.FSizeGroupKey, g.FSNCode, g.FSizeKey, s.FName AS FSizeName
FROM bas_SizeGroup g JOIN bas_Items s ON s.FKey = g.FSizeKey
ORDER BY g.FSizeGroupKey, g.FSNCode
