SELECT refuse('该附件已存在：' || FCaption) FROM com_AttachFiles
WHERE FMasterKey = $rep_MasterKey$ AND (FRFileName = $rep_File$ OR FMd5 = $rep_FileMd5$)
