SELECT f_m.*, c.FKey AS FKey2, c.FLinkTel, c.FOfficeAddr, c.FAreaKey, c.FTRManKey,
  l.FKey AS FCreditLimitKey, l.FCreditLimit, l.FDate,
  r.FKey AS FRpKey, r.FName AS FRpName, r.FSex AS FRpSex, r.FBirthDay AS FRpBirthDay, r.FJob AS FRpJob,
  r.FJobDesc AS FRpJobDesc, r.FNativePlace AS FRpNativePlace, r.FIdCardNO AS FRpIdCardNo, r.FHomeAddr AS FRpHomeAddr,
  r.FRemark AS FRpRemark, b.FKey AS FBlKey, b.FBusinessLicense,
  (SELECT FFile FROM bas_Picture WHERE FMasterKey = r.FKey AND FSlot = 0) AS FRpIdNumPicPath,
  (SELECT FFile FROM bas_Picture WHERE FMasterKey = r.FKey AND FSlot = 1) AS FRpIdNum2PicPath,
  (SELECT FFile FROM bas_Picture WHERE FMasterKey = b.FKey AND FSlot = 0) AS FLicencePicPath,
  (SELECT FFile FROM bas_Picture WHERE FMasterKey = b.FKey AND FSlot = 1) AS FLicencePicPath_1
FROM bas_Organ f_m
LEFT JOIN bas_BRUDetail c ON c.FMasterKey = f_m.FKey
LEFT JOIN bas_BRCooperation l ON l.FMasterKey = f_m.FKey
LEFT JOIN bas_RLegalPerson r ON r.FMasterKey = f_m.FKey
LEFT JOIN bas_BRLicence b ON b.FMasterKey = f_m.FKey
WHERE 1=1 $rep_condi$
