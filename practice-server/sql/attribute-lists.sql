WITH entry AS (
  SELECT FKind, FKey, FCode, FName, json_object('FKey', trim(FKey, '{}'), 'FCode', FCode, 'FName', FName) AS FJson
  FROM bas_Items WHERE IFNULL(FIsDeleted, 0) = 0 AND IFNULL(FClosed, 0) = 0 ORDER BY FKind, FCode
)
SELECT json_object(
  'UnitList', json((SELECT json_group_array(json(FJson)) FROM entry WHERE FKind = 52)),
  'YearList', json((SELECT json_group_array(json(FJson)) FROM entry WHERE FKind = 56)),
  'SeasonList', json((SELECT json_group_array(json(FJson)) FROM entry WHERE FKind = 57)),
  'BrandList', json((SELECT json_group_array(json(FJson)) FROM entry WHERE FKind = 58)),
  'DesignerList', json((SELECT json_group_array(json(FJson)) FROM entry WHERE FKind = 101)),
  'ColorList', json((SELECT json_group_array(json(FJson)) FROM entry WHERE FKind = 51)),
  'KindList', json((SELECT json_group_array(json_object(
      'FKey', trim(b.FKey, '{}'), 'FName', b.FName, 'FSKindList', json((
        SELECT json_group_array(json(s.FJson)) FROM entry s JOIN bas_SmallKind k ON k.FKey = s.FKey
        WHERE k.FBKindKey = b.FKey))
    )) FROM entry b WHERE b.FKind = $rep_Kind$)),
  'SexList', json((SELECT json_group_array(json_object('FName', FCaption, 'FTypeIndex', CAST(FTypeIndex AS TEXT)))
    FROM sys_Type WHERE FCatalogIndex = 110)),
  'SaleTypeList', json((SELECT json_group_array(json_object('FName', FCaption)) FROM sys_Type WHERE FCatalogIndex = 1101))
) AS FList
