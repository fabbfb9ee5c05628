UPDATE sys_Company SET FCOName = $rep_condi$
