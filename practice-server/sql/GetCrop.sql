SELECT * FROM sys_Company WHERE 1=1 $rep_condi$
