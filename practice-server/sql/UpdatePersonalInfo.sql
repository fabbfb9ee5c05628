SELECT refuse('没有这个用户') WHERE NOT EXISTS (SELECT 1 FROM sys_User WHERE FKey = $rep_Key$);

UPDATE sys_User SET
  FMobile = CASE CAST($rep_Kind$ AS INTEGER) WHEN 1 THEN $rep_Text$ ELSE FMobile END,
  FEmail = CASE CAST($rep_Kind$ AS INTEGER) WHEN 2 THEN $rep_Text$ ELSE FEmail END,
  FAlias = CASE CAST($rep_Kind$ AS INTEGER) WHEN 3 THEN $rep_Text$ ELSE FAlias END,
  FPicPath = CASE CAST($rep_Kind$ AS INTEGER) WHEN 4 THEN '/image/' || $rep_Text$ ELSE FPicPath END,
  FSignature = CASE CAST($rep_Kind$ AS INTEGER) WHEN 5 THEN $rep_Text$ ELSE FSignature END
WHERE FKey = $rep_Key$
