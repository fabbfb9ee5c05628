SELECT * FROM v_bill f_m
WHERE FKind = 5011 $rep_condi$
  AND EXISTS (SELECT 1 FROM fin_InitList l JOIN bas_Organ b_kh ON b_kh.FKey = l.FOrganKey
    WHERE l.FFormKey = f_m.FFormKey $rep_OrganName$)
ORDER BY $rep_orderby$, FFormDate DESC
