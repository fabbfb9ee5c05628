SELECT FKey, FType, FIndex FROM com_Details WHERE FMasterKey = $rep_Key$
