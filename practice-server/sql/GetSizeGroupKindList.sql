SELECT FKey, FCode, FName, FClosed FROM bas_Items WHERE FKind = 60 AND IFNULL(FIsDeleted, 0) = 0 ORDER BY FCode
