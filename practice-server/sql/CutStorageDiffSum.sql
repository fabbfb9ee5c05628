SELECT sum(FCutNum) AS FCJNum, sum(FReceivedNum) AS FRKNum, sum(FCutNum - FReceivedNum) AS FCYNum
FROM v_production
WHERE 1=1 $rep_condi$
