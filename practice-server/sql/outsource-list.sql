SELECT * FROM v_bill f_m
WHERE FTable = 'sto_Stock' AND FKind = $rep_kind$ $rep_condi$
  AND EXISTS (SELECT 1 FROM sto_StockList_KH l JOIN bas_Material b_kh ON b_kh.FKey = l.FMaterialKey
    WHERE l.FFormKey = f_m.FFormKey $rep_MaterialCode$)
ORDER BY $rep_orderby$, FFormDate DESC
