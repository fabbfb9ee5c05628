SELECT FOrganName, sum(FSaleMoney - FSaleRetMoney) AS FTotalMoney
FROM v_sale GROUP BY FPartyKey ORDER BY 2 DESC LIMIT 10
