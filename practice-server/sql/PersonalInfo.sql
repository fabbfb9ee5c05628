SELECT FAlias, FSignature, FCode, FName, FDeptName, FGoveFace, date(FBirthDay) AS FBirthDay, FNation, FEmail, FMobile,
  'https://practice.localhost:443' || FPicPath AS FPicPath
FROM sys_User WHERE FKey = $rep_Key$
