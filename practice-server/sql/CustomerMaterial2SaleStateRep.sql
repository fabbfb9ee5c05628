-- Without goods: whatever the customer got.
SELECT FOrganName, $rep_MaterialCode$ AS FMaterialCode, IFNULL(FNum, 0) AS FNetSaleNum,
  iif(FIsSale, '已发货', '未发货') AS FMaterialState
FROM v_organ
LEFT JOIN (
  SELECT FPartyKey, sum(FSaleNum - FSaleRetNum) AS FNum, max(FIsSale) AS FIsSale
  FROM v_sale WHERE $rep_MaterialCode$ IN ('', FMaterialCode) GROUP BY FPartyKey
) ON FPartyKey = FKey
WHERE FOrganKind = 'KH' $rep_Condi$
ORDER BY FOrganCode
