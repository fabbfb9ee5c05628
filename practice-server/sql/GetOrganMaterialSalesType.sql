SELECT IFNULL((SELECT l.FTempText01 FROM sto_StockList l JOIN sto_Stock h ON h.FFormKey = l.FFormKey
  WHERE l.FMaterialKey = $rep_MaterialKey$ AND h.FOrganKey = $rep_OrganKey$ AND h.FFormDate <= $rep_BillDate$
    AND h.FFormKey <> $rep_key$ AND l.FTempText01 <> ''
  ORDER BY h.FFormDate DESC LIMIT 1), '正价') AS FCaption
