SELECT FKey, FIndex FROM com_Details WHERE 1=1 $rep_condi$
