-- Each partner's balance before, then bill by bill: its goods, what it charges besides, and what was paid with it.
-- A period lasts whole days from its first moment, so that it ends where the next begins, also at 00:00:01.
CREATE TABLE "$Rep_TempTable$" AS
WITH partner AS (
  SELECT FKey, FOrganName FROM v_organ WHERE ($rep_OrganKind$ IS NULL OR FOrganKind = $rep_OrganKind$) $rep_condi$
), debt AS MATERIALIZED (
  SELECT d.*, k.FCaption FROM v_debt d LEFT JOIN v_caption k USING (FKind)
  WHERE d.FPartyKey IN (SELECT FKey FROM partner)
    AND d.FFormDate < date($rep_EndDate$, '+1 day') || ' ' || time($rep_StartDate$)
), bill AS (
  SELECT * FROM debt WHERE FFormDate >= $rep_StartDate$
), goods AS (
  SELECT b.FFormKey, m.FCode AS FMaterialCode, m.FName AS FMaterialName, IFNULL(l.FPrice, l.FOriginalPrice) AS FPrice,
    sum(l.FNum) * iif(b.FKind IN (1004, 3924, 6021, 1130, 3904, 6002), -1, 1) AS FNum,
    sum(l.FMoney) * iif(b.FKind IN (1004, 3924, 6021, 1130, 3904, 6002), -1, 1) AS FMoney,
    group_concat(DISTINCT NULLIF(l.FRemark, '')) AS bz
  FROM bill b
  JOIN sto_StockList l ON l.FFormKey = b.FFormKey
  LEFT JOIN bas_Material m ON m.FKey = l.FMaterialKey
  GROUP BY b.FFormKey, l.FMaterialKey, IFNULL(l.FPrice, l.FOriginalPrice)
), rest AS (
  SELECT b.*, round(b.FBilled - (SELECT total(FMoney) FROM goods WHERE FFormKey = b.FFormKey), 4) AS FRest FROM bill b
), line (FPartyKey, FEntered, FFormDate, FCode, FCaption, FRemark, FTotalMoney, FPart,
  FMaterialCode, FMaterialName, FPrice, FNum, FMoney, FSFMoney, bz, FChange) AS (
  SELECT FPartyKey, NULL, NULL, '', '上期结欠', '', NULL, 0,
    '', '', NULL, NULL, NULL, NULL, '', total(iif(FFormDate < $rep_StartDate$, FBilled - FSettled, 0))
  FROM debt GROUP BY FPartyKey
  UNION ALL SELECT FPartyKey, FEntered, FFormDate, FCode, FCaption, FRemark, FBilled, 1,
    FMaterialCode, FMaterialName, FPrice, FNum, FMoney, NULL, IFNULL(bz, ''), FMoney
  FROM bill JOIN goods USING (FFormKey)
  UNION ALL SELECT FPartyKey, FEntered, FFormDate, FCode, FCaption, FRemark, FBilled, 2,
    '', '', NULL, NULL, FRest, NULL, '', FRest
  FROM rest WHERE FRest <> 0
  UNION ALL SELECT FPartyKey, FEntered, FFormDate, FCode, FCaption, FRemark, NULLIF(FBilled, 0), 3,
    '', '', NULL, NULL, NULL, FSettled, '', -FSettled
  FROM bill WHERE FSettled <> 0
)
SELECT row_number() OVER (ORDER BY p.FOrganName, p.FKey, FFormDate, FEntered, FPart, FMaterialCode, FPrice) AS FLine,
  p.FOrganName, FEntered, FFormDate, FCode, FCaption, FMaterialCode, FMaterialName, FPrice, FNum, FMoney,
  FSFMoney, FTotalMoney, FRemark, bz, FChange,
  round(total(FChange) OVER (PARTITION BY p.FKey ORDER BY FFormDate, FEntered, FPart, FMaterialCode, FPrice), 4)
    AS FXJMoney
FROM line JOIN partner p ON p.FKey = line.FPartyKey
