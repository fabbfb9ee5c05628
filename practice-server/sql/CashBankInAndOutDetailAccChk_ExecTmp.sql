-- Each account's balance before, then its movements. The period is that of statement-build.sql.
CREATE TABLE "$Rep_TempTable$" AS
WITH account AS (
  SELECT * FROM v_account WHERE 1=1 $rep_condi$
), movement AS MATERIALIZED (
  SELECT *, IFNULL(FInMoney, 0) - IFNULL(FOutMoney, 0) AS FChange FROM v_cash_ledger
  WHERE FFormDate < date($rep_EndDate$, '+1 day') || ' ' || time($rep_StartDate$)
), line (FAccountKey, FFormDate, FBillCode, FBillKind, FComeGoOrganName, FRemark, FBefore, FBqMoney) AS (
  SELECT FAccountKey, NULL, '', '上期结余', '', '', total(iif(FFormDate < $rep_StartDate$, FChange, 0)), 0
  FROM movement GROUP BY FAccountKey
  UNION ALL SELECT FAccountKey, FFormDate, FCode, FCaption, FOrganName, FRemark, 0, total(FChange)
  FROM movement LEFT JOIN v_caption USING (FKind)
  WHERE FFormDate >= $rep_StartDate$ AND FChange <> 0 GROUP BY FAccountKey, FFormKey
), carried AS (
  SELECT *, round(total(FBefore + FBqMoney) OVER (
    PARTITION BY FAccountKey ORDER BY FFormDate, FBillCode ROWS UNBOUNDED PRECEDING), 4) AS FQmMoney
  FROM line
)
SELECT row_number() OVER (ORDER BY FAccCode, FAccountKey, FFormDate, FBillCode) AS FLine, FBankName, FAccName,
  FOpeningAccBank, FBillCode, date(FFormDate) AS FBillDate, FBillKind, FBefore, FQmMoney - FBqMoney AS FSqMoney, FBqMoney,
  FQmMoney, FComeGoOrganName, FRemark
FROM carried JOIN account ON FOrganKey = FAccountKey
