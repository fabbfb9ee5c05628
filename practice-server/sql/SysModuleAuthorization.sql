SELECT s_ur.FModuleNum, s_ur.FRightIndex FROM sys_UserRight s_ur WHERE 1=1 $rep_condi$
