-- The attribute lists hold their keys without braces, so the record names its attributes the same way.
SELECT m.FMaterialCode, m.FMaterialName, m.FPicPath1, m.FPicPath2, m.FUnit, m.FCode00, m.FClosed, m.FRemark,
  trim(m.FBKindKey, '{}') AS FBKindKey, m.FBKindName, trim(m.FSKindKey, '{}') AS FSKindKey, m.FSKindName,
  trim(m.FYearKey, '{}') AS FYearKey, m.FYearName, trim(m.FSeasonKey, '{}') AS FSeasonKey, m.FSeasonName,
  trim(m.FBrandKey, '{}') AS FBrandKey, m.FBrandName, trim(m.FDesignManKey, '{}') AS FDesignManKey, m.FDesignManName,
  m.FSexTypeCaption, m.FSexTypeIndex, m.FRefPrice01, m.FRefPrice02, m.FPrice02, m.FPrice03, m.FPrice04, m.FPrice10,
  m.FPrice20, m.FSalePrice01, m.FSalePrice02, m.FSalePrice03, m.FSalePrice04, m.FDiscount02, m.FSupplierControl,
  m.FMaxStock, m.FMinStock
FROM v_style m WHERE m.FKey = $rep_key$
