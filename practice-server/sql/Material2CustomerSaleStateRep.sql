-- Without a customer: whether anybody got the goods.
SELECT FMaterialCode, FMaterialName,
  iif(FKey IN (SELECT FMaterialKey FROM v_sale WHERE FIsSale AND $rep_OrganName$ IN ('', FOrganName)), '已发货', '未发货')
    AS FMaterialState
FROM v_style
WHERE FKind = 101 $rep_Condi$
ORDER BY FMaterialCode
