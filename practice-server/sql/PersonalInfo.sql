SELECT FAlias, FSignature, FCode, FName, FDeptName, FGoveFace, date(FBirthDay) AS FBirthDay, FNation, FEmail, FMobile,
  FPicPath
FROM sys_User WHERE FKey = $rep_Key$
