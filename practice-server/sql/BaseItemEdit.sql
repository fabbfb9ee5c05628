SELECT * FROM bas_Items WHERE FKey = $rep_Key$ AND FKind = $rep_Kind$
