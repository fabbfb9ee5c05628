SELECT refuse('没有这条资料，图片无法保存')
WHERE NOT EXISTS (SELECT 1 FROM bas_Material WHERE FKey = $rep_Key$
  UNION ALL SELECT 1 FROM bas_RLegalPerson WHERE FKey = $rep_Key$
  UNION ALL SELECT 1 FROM bas_BRLicence WHERE FKey = $rep_Key$);

DELETE FROM bas_Picture WHERE FMasterKey = $rep_Key$ AND FSlot = $slot$;

INSERT INTO bas_Picture (FKey, FMasterKey, FSlot, FFile)
SELECT $rep_Key$ || '$slot$', $rep_Key$, $slot$, $rep_File$ WHERE $rep_File$ <> ''
