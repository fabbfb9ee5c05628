SELECT * FROM "$Rep_TempTable$" ORDER BY FLine
