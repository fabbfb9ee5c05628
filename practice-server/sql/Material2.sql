-- The cloth editions keep their goods as materials of kind 105.
SELECT * FROM v_style
WHERE FIsDeleted = 0 AND (FKind = 101 OR FKind = 105 AND $edition$ IN (2211, 2212, 2221, 2152, 2153))
  $rep_condi$ ORDER BY $rep_orderby$, FCode
