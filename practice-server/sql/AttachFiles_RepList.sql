SELECT * FROM com_AttachFiles WHERE FMasterKey = $rep_MasterKey$ ORDER BY FUpbuildTime, rowid
