SELECT refuse('用户名或密码错误') WHERE NOT EXISTS (
  SELECT 1 FROM sys_User WHERE FCode = $rep_User$ AND FPass = digest($rep_User$, $rep_Pass$)
);

SELECT u.FKey, u.FCode, u.FName, u.FStaffKey, s.FName AS FStaffName
FROM sys_User u LEFT JOIN bas_Staff s ON s.FKey = u.FStaffKey
WHERE u.FCode = $rep_User$
