SELECT f_m.*
FROM v_bill f_m
LEFT JOIN bas_Organ k_h ON k_h.FKey = f_m.FPartyKey
LEFT JOIN bas_Organ c_k ON c_k.FKey = f_m.FStoreKey
LEFT JOIN bas_Staff b_ry ON b_ry.FKey = (SELECT FKey FROM bas_Staff WHERE FName = f_m.FTracer)
WHERE f_m.FTable = 'sal_order' AND f_m.FKind IN ($rep_kind$) $rep_condi$
ORDER BY $rep_orderby$, FFormDate DESC
