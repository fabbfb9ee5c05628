SELECT FRoleType, FIsView FROM sys_User WHERE FKey = $rep_Key$
