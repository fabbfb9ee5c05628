CREATE TEMP TABLE received AS
SELECT FOrganKey, FMaterialKey, FColorKey, FSizeKey, sum(FNum) AS FNum, min(FFormDate) AS FFirstDate
FROM v_delivery GROUP BY 1, 2, 3, 4;

CREATE INDEX received_style ON received (FMaterialKey, FColorKey, FSizeKey);

-- Who delivered more than was cut for him has had that cut too, and a few pieces besides.
INSERT INTO mak_Cutting (FKey, FOrganKey, FBedOrder, FMaterialKey, FColorKey, FSizeKey, FNum, FFormDate)
SELECT 'more ' || r.rowid, r.FOrganKey, b.FBedOrder, r.FMaterialKey, r.FColorKey, r.FSizeKey,
  r.FNum - IFNULL(c.FNum, 0) + r.rowid % 6, b.FFormDate
FROM received r
JOIN (SELECT FMaterialKey, FBedOrder, FFormDate FROM mak_Cutting GROUP BY 1) b ON b.FMaterialKey = r.FMaterialKey
LEFT JOIN mak_Cutting c ON c.FOrganKey = r.FOrganKey AND c.FMaterialKey = r.FMaterialKey AND c.FColorKey = r.FColorKey
  AND c.FSizeKey = r.FSizeKey
WHERE r.FNum > IFNULL(c.FNum, 0);

-- Nothing comes back before it is cut.
UPDATE mak_Cutting SET FFormDate = min(FFormDate, r.FDate)
FROM (SELECT FMaterialKey AS FStyle, date(min(FFirstDate), '-3 days') || ' 10:00:00' AS FDate FROM received GROUP BY 1) r
WHERE r.FStyle = FMaterialKey;

-- Of what the own workshop hasn't delivered, a quarter still lies cut and half is sewn. A factory gets all at once.
INSERT INTO mak_Work (FKey, FStep, FOrganKey, FMaterialKey, FColorKey, FSizeKey, FNum, FFormDate)
WITH cut AS (
  SELECT min(c.rowid) AS FRow, c.FOrganKey, c.FMaterialKey, c.FColorKey, c.FSizeKey, c.FBedOrder, c.FFormDate,
    sum(c.FNum) AS FNum, sum(c.FNum) - IFNULL(r.FNum, 0) AS FRest,
    c.FOrganKey IN (SELECT FMasterKey FROM com_Details WHERE FIndex = '10604') AS FIsOwn
  FROM mak_Cutting c
  LEFT JOIN received r ON r.FOrganKey = c.FOrganKey AND r.FMaterialKey = c.FMaterialKey AND r.FColorKey IS c.FColorKey
    AND r.FSizeKey IS c.FSizeKey
  GROUP BY c.FOrganKey, c.FMaterialKey, c.FColorKey, c.FSizeKey
), step (FStep, FDays) AS (VALUES ('plan', '-1 day'), ('issue', '+1 day'), ('sew', '+2 days'))
SELECT FStep || FRow, FStep, FOrganKey, FMaterialKey, FColorKey, FSizeKey,
  CASE FStep WHEN 'plan' THEN FNum + 10 * FIsOwn * (FBedOrder % 3 = 0) WHEN 'issue' THEN FNum - FIsOwn * FRest / 4
    ELSE FNum - FRest / 2 END,
  datetime(FFormDate, FDays)
FROM cut, step WHERE FIsOwn OR FStep <> 'sew';

DROP TABLE received;
