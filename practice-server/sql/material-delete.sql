SELECT refuse('该货品已被单据使用，无法删除')
WHERE EXISTS (SELECT 1 FROM v_goods_line WHERE FMaterialKey = $rep_key$);

UPDATE bas_Material SET FIsDeleted = 1 WHERE FKey = $rep_key$
