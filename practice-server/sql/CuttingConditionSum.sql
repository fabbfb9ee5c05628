SELECT total(FCutNum) AS FCutNum, total(FReceivedNum) AS FRkNum, total(FCutNum - FReceivedNum) AS FQhNum,
  total(FIssuedNum) AS FFhNum, total(FCutNum - FIssuedNum) AS FWFNum
FROM v_production
WHERE 1=1 $rep_condi$
