SELECT * FROM (
  SELECT FFormKey, FCode AS FOrderCode, FKind, FPartyKey AS FOrganKey, FOrganName, FMaterialKey, FMaterialName AS MaterialName,
    FMaterialCode AS MaterialCode, sum(FOrderNum - FSentNum) AS FYSFNum, FYS2Money AS FZYSMoney
  FROM v_order_line WHERE FClosed <> 1 GROUP BY FFormKey, FMaterialKey
)
WHERE 1=1 $rep_condi$ ORDER BY FOrderCode DESC, MaterialCode
