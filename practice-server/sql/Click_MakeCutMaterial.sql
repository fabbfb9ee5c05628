SELECT * FROM (
  SELECT m.*, m.FPyName AS FPyMaterialName, c.FBedOrder,
    c.FNum - IFNULL((SELECT sum(l.FNum) FROM v_goods_line l JOIN mak_Stock h ON h.FFormKey = l.FFormKey AND h.FKind = 890002
      JOIN com_BillInfo b ON b.FFormKey = h.FFormKey AND b.FApproveState = 1
      WHERE l.FMaterialKey = m.FKey AND l.FCommonText02 = c.FBedOrder), 0) AS FResidueNum, m.FKey AS FMaterialKey
  FROM (SELECT FMaterialKey, FBedOrder, sum(FNum) AS FNum FROM mak_Cutting
    WHERE FOrganKey IN (SELECT FKey FROM v_organ WHERE FOrganKind = 'SCZX') GROUP BY FMaterialKey, FBedOrder) c
  JOIN v_style m ON m.FKey = c.FMaterialKey
)
WHERE 1=1 $rep_condi$ ORDER BY $rep_orderby$
