-- FUseFlag 1: bills hold this colour or size, so it can't be taken away from the style.
WITH entry AS (
  SELECT r.FKind, json_object('FKey', trim(r.FItemKey, '{}'), 'FMasterKey', r.FKey, 'FUseFlag', EXISTS (
    SELECT 1 FROM v_goods_line l WHERE l.FMaterialKey = r.FMasterKey AND r.FItemKey IN (l.FColorKey, l.FSizeKey))) AS FJson
  FROM Bas_RList r WHERE r.FMasterKey = $rep_key$ AND IFNULL(r.FIsDeleted, 0) = 0
)
SELECT json_object(
  'SelColorList', json((SELECT json_group_array(json(FJson)) FROM entry WHERE FKind = 102)),
  'SelSizeList', json((SELECT json_group_array(json(FJson)) FROM entry WHERE FKind = 103))
) AS SelUseColorSizeList
