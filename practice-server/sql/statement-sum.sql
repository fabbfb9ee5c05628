-- A bill's amount stands on each of its lines and counts once; what is owed is the last balance.
SELECT total(FNum) AS FNum, total(FMoney) AS FMoney, total(FSFMoney) AS FSFMoney, round(total(FChange), 4) AS FXJMoney,
  (SELECT total(FTotalMoney) FROM (SELECT DISTINCT FOrganName, FEntered, FTotalMoney FROM "$Rep_TempTable$")) AS FTotalMoney
FROM "$Rep_TempTable$"
