-- The cells of one style line, or all lines of a row edition.
SELECT q.*, m.FCode AS FMaterialCode, m.FName AS FMaterialName, s.FName AS FSupplierName, h.FCode AS FSoFormCode,
  g.FName AS RePairGroupName
FROM v_quantity q
LEFT JOIN bas_Material m ON m.FKey = q.FMaterialKey
LEFT JOIN bas_Organ s ON s.FKey = q.FSupplierKey
LEFT JOIN bas_Organ g ON g.FKey = q.FOrgan1Key
LEFT JOIN v_head h ON h.FFormKey = q.FSoFormKey
WHERE q.FFormKey = $rep_key$ AND ($rep_MasterKey$ IS NULL OR q.FMasterKey = $rep_MasterKey$)
ORDER BY q.FSorted
