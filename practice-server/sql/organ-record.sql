SELECT o.*, o.FAccBank AS FAccBankName, o.FParentKey AS FAccBankKey, d.FKey AS FDepotKey, d.FAllowNegative
FROM bas_Organ o LEFT JOIN bas_Depot d ON d.FMasterKey = o.FKey
WHERE o.FKey = $rep_Key$
