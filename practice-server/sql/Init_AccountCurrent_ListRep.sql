-- The bills with a line whose partner's name holds the text, as in the line report; '' is in every name.
SELECT * FROM v_bill b
WHERE FKind = 5011 $rep_condi$
  AND EXISTS (SELECT 1 FROM fin_InitList l JOIN bas_Organ o ON o.FKey = l.FOrganKey
    WHERE l.FFormKey = b.FFormKey AND instr(o.FName, IFNULL($rep_OrganName$, '')))
ORDER BY $rep_orderby$, FFormDate DESC
