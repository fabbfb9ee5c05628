SELECT m.FCode AS FCode2, m.FName AS FMaterialName,
  sum(CASE WHEN v.FKind IN (1125, 3900) THEN v.FNum ELSE 0 END) AS FQCNum,
  -sum(CASE WHEN v.FKind IN (1003, 1004, 3923, 3924, 6020, 6021) THEN v.FNum ELSE 0 END) AS FJXSNum,
  sum(CASE WHEN v.FKind IN (1129, 1130, 1152700, 3903, 3904, 6001, 6002) THEN v.FNum ELSE 0 END) AS FJRKNum,
  sum(v.FNum) AS FQMNum
FROM v_move v JOIN bas_Material m ON m.FKey = v.FMaterialKey
WHERE ($code$ = '' OR instr(',' || $code$ || ',', ',' || m.FCode || ',') > 0)
  AND date(v.FFormDate) BETWEEN $start$ AND $end$
GROUP BY m.FKey ORDER BY m.FCode
