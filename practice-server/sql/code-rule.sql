SELECT IFNULL(max(FAutoCode), 0) AS FAutoCode FROM sys_CodeRule WHERE FId IN ($rep_Kind$)
