SELECT * FROM com_SMInputList
WHERE FFormKey = $rep_key$ AND ($rep_MasterKey$ IS NULL OR FMasterKey = $rep_MasterKey$)
ORDER BY rowid
