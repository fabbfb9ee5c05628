SELECT refuse('没有这张单据') WHERE NOT EXISTS (SELECT 1 FROM v_head WHERE FFormKey = $rep_key$);

SELECT refuse('单据已经审核') WHERE EXISTS (SELECT 1 FROM com_BillInfo WHERE FFormKey = $rep_key$ AND FApproveState = 1);

INSERT INTO com_BillInfo (FKey, FFormKey, FApproveState)
SELECT $rep_key$, $rep_key$, 0 WHERE NOT EXISTS (SELECT 1 FROM com_BillInfo WHERE FFormKey = $rep_key$);

UPDATE com_BillInfo
SET FApproveState = 1, FApproverKey = $rep_Userkey$, FApprover = $rep_UserName$, FApproveTime = clock()
WHERE FFormKey = $rep_key$;

SELECT refuse('库存不足：' || s.FStoreName || ' ' || m.FCode || ' ' || IFNULL(s.FColorName, '') || ' ' || IFNULL(s.FSizeName, ''))
FROM v_stock s
JOIN v_store w ON w.FKey = s.FStoreKey AND w.FAllowNegative = 0
JOIN bas_Material m ON m.FKey = s.FMaterialKey
WHERE s.FNum < 0 AND s.FMaterialKey IN (SELECT FMaterialKey FROM v_goods_line WHERE FFormKey = $rep_key$)
