SELECT * FROM (
  SELECT o.*, d.FIndex FROM v_organ o
  JOIN com_Details d ON d.FMasterKey = o.FKey AND d.FType IN (101, 201)
  WHERE IFNULL(o.FIsDeleted, 0) = 0 AND ($rep_index$ IS NULL OR d.FIndex = CAST($rep_index$ AS TEXT))
)
WHERE 1=1 $rep_condi$ ORDER BY FCode
