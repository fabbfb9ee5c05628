SELECT s.FKey, s.FCode, s.FName
FROM bas_SmallKind k
JOIN bas_SizeGroup g ON g.FSizeGroupKey = k.FSizeGroupKey
JOIN bas_Items s ON s.FKey = g.FSizeKey
WHERE k.FKey = $rep_SKindKey$
ORDER BY g.FSNCode
