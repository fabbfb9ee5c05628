SELECT refuse(CASE FCode WHEN $rep_Code$ THEN '编号' ELSE '名称' END || '已存在：' || FCode || ' ' || FName)
FROM v_organ
WHERE FOrganKind = $rep_OrganKind$ AND IFNULL(FIsDeleted, 0) = 0 AND FKey <> $rep_Key$
  AND (FCode = $rep_Code$ OR FName = $rep_Name$)
