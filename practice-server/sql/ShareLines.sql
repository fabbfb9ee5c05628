SELECT * FROM v_line WHERE FFormKey = $key$ ORDER BY FMaterialCode, FColorCode
