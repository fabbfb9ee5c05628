SELECT refuse('该项已被使用，无法删除')
WHERE EXISTS (SELECT 1 FROM Bas_RList WHERE FItemKey = $rep_key$)
  OR EXISTS (SELECT 1 FROM bas_SizeGroup WHERE $rep_key$ IN (FSizeKey, FSizeGroupKey))
  OR EXISTS (SELECT 1 FROM bas_Material
    WHERE $rep_key$ IN (FBKindKey, FSKindKey, FYearKey, FSeasonKey, FBrandKey, FDesignManKey));

UPDATE bas_Items SET FIsDeleted = 1 WHERE FKey = $rep_key$
