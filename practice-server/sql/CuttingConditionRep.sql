-- A group for each partner and style. Its subtotal comes first, and alone names the two.
WITH cell AS MATERIALIZED (
  SELECT FOrganKey, FOrganName, FMaterialCode, FMaterialName, FColorName, FSizeName,
    (SELECT FCode FROM bas_Items WHERE FKey = FSizeKey) AS FSizeCode,
    sum(FCutNum) AS FCutNum, sum(FReceivedNum) AS FRkNum, sum(FIssuedNum) AS FFhNum
  FROM v_production
  WHERE FStep NOT IN ('plan', 'sew') $rep_condi$
  GROUP BY FOrganKey, FMaterialKey, FColorName, FSizeName
)
SELECT FRow, iif(FRow, FOrganName, '') AS FOrganNameEx, iif(FRow, FMaterialCode, '') AS FMaterialCodeEx,
  iif(FRow, FMaterialName, '') AS FMaterialNameEx, FColorName AS FColorNameEx, FSizeName,
  FCutNum, FRkNum, FCutNum - FRkNum AS FQhNum, FFhNum, FCutNum - FFhNum AS FWFNum
FROM (
  SELECT 0 AS FRow, * FROM cell
  UNION ALL
  SELECT 1, FOrganKey, FOrganName, FMaterialCode, FMaterialName, '小计', '', NULL, sum(FCutNum), sum(FRkNum), sum(FFhNum)
  FROM cell GROUP BY FOrganKey, FMaterialCode
)
ORDER BY $rep_orderby$, FOrganKey, FMaterialCode, FRow DESC, FColorName, FSizeCode
