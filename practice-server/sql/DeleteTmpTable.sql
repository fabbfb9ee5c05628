DROP TABLE "$Rep_TempTable$"
