-- From cutting to sale, style by style. Only audited bills count.
WITH work AS (
  SELECT FMaterialKey, sum(CASE WHEN FKind IN (890002, 1129, 1152700) THEN FNum END) AS FRkNum,
    sum(CASE WHEN FKind IN (890003, 1130) THEN FNum END) AS FTkNum, sum(CASE FKind WHEN 1124 THEN FNum END) AS FSyNum
  FROM v_line
  WHERE FTable IN ('mak_Stock', 'sto_Stock') AND FKind IN (890002, 890003, 1129, 1130, 1152700, 1124) AND FApproveState = 1
  GROUP BY 1
), cut AS (
  SELECT FMaterialKey, sum(FNum) AS FCutNum FROM mak_Cutting GROUP BY 1
), ordered AS (
  SELECT FMaterialKey, sum(FOrderNum) AS FOrderNum, sum(FQhNum) AS FNoFhNum FROM v_order_progress GROUP BY 1
), sold AS (
  SELECT FMaterialKey, sum(FSaleNum) AS FFhNum, sum(FSaleRetNum) AS FThNum FROM v_sale GROUP BY 1
)
SELECT m.FMaterialCode, m.FMaterialName, m.FPhoto1Path, m.FPhoto2Path,
  IFNULL(c.FCutNum, 0) AS FCutNum, IFNULL(w.FRkNum, 0) AS FRkNum, IFNULL(w.FTkNum, 0) AS FTkNum,
  IFNULL(c.FCutNum, 0) - IFNULL(w.FRkNum, 0) + IFNULL(w.FTkNum, 0) AS FNoRkNum, IFNULL(w.FSyNum, 0) AS FSyNum,
  IFNULL(o.FOrderNum, 0) AS FOrderNum, IFNULL(s.FFhNum, 0) AS FFhNum, IFNULL(s.FThNum, 0) AS FThNum,
  IFNULL(o.FNoFhNum, 0) AS FNoFhNum
FROM v_style m
LEFT JOIN cut c ON c.FMaterialKey = m.FKey
LEFT JOIN work w ON w.FMaterialKey = m.FKey
LEFT JOIN ordered o ON o.FMaterialKey = m.FKey
LEFT JOIN sold s ON s.FMaterialKey = m.FKey
WHERE m.FKind = 101 $rep_condi$
ORDER BY $rep_orderby$
