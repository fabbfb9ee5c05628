SELECT count(*) AS FCount FROM bas_Items
WHERE FKind = $rep_Kind$ AND IFNULL(FIsDeleted, 0) = 0 AND FKey <> $rep_Key$ AND (FCode = $rep_Code$ OR FName = $rep_Name$)
