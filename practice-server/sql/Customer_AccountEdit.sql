SELECT s.*, a.FCode, a.FName
FROM com_SettleList s LEFT JOIN bas_Organ a ON a.FKey = s.FOrganKey
WHERE s.FMasterKey = $rep_key$ ORDER BY s.rowid
