WITH last_paid AS (
  SELECT FPartyKey, max(FFormDate) AS FFormDate, FSettled FROM v_debt WHERE FSettled > 0 GROUP BY 1
)
SELECT * FROM (
  SELECT b.FOrganKey, b.FOrganCode, b.FOrganName, b.FBilled AS FysMoney, b.FSettled AS FskMoney, b.FOwed AS FqmMoney,
    b.FLinkMan, b.FLinkTel, b.FTRManName, IFNULL(c.FCreditLimit, 0) AS FCreditLimit,
    IFNULL(c.FCreditLimit, 0) - b.FOwed AS FQmCreditLimit, p.FSettled AS FLsPayMoney, p.FFormDate AS FLsPayMoneyDt,
    CASE WHEN b.FOwed <= 0 THEN '无欠款' WHEN p.FFormDate >= date(clock(), '-30 days') THEN '正常' ELSE '待回款' END
      AS FPayMoneyStatus,
    (SELECT t.FCaption FROM com_Details n JOIN sys_Type t ON t.FTypeIndex = n.FIndex
      WHERE n.FMasterKey = b.FOrganKey AND t.FCatalogIndex = 107) AS FClientNature
  FROM v_balance b
  LEFT JOIN bas_BRCooperation c ON c.FMasterKey = b.FOrganKey
  LEFT JOIN last_paid p ON p.FPartyKey = b.FOrganKey
  WHERE b.FOrganKind = 'KH'
)
WHERE 1=1 $rep_condi$ ORDER BY $rep_orderby$, FOrganCode
