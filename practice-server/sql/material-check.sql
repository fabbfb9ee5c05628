SELECT refuse(CASE FCode WHEN $rep_Code$ THEN '编号' ELSE '名称' END || '已存在：' || FCode || ' ' || FName)
FROM bas_Material
WHERE FKind = $rep_Kind$ AND FIsDeleted = 0 AND FKey <> $rep_Key$ AND (FCode = $rep_Code$ OR FName = $rep_Name$)
