SELECT refuse('没有这个用户') WHERE NOT EXISTS (SELECT 1 FROM sys_User WHERE FKey = $rep_Key$ AND FCode = $rep_User$);

UPDATE sys_User SET FPass = digest($rep_User$, $rep_Pass$) WHERE FKey = $rep_Key$
