SELECT FKey FROM com_Details WHERE FMasterKey = $rep_MasterKey$ AND FType = 106 AND FIndex = '$rep_Index$'
