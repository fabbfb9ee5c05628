SELECT * FROM (
  SELECT m.*, s.FNum, s.FNum * m.FSalePrice02 AS FSaleMoney, m.FRefPrice01 AS FCostPrice, s.FNum * m.FRefPrice01 AS FCostMoney
  FROM v_style m
  JOIN (SELECT k.FKey AS FStyleKey, IFNULL(sum(v.FNum), 0) AS FNum
    FROM bas_Material k LEFT JOIN v_stock v ON v.FMaterialKey = k.FKey GROUP BY k.FKey) s ON s.FStyleKey = m.FKey
  WHERE m.FIsDeleted = 0 AND m.FKind = $rep_Kind$
)
WHERE 1=1 $rep_condi$ ORDER BY $rep_orderby$
