-- What belongs to a whole bill counts once, however many of its lines are found.
SELECT total(FNum) AS FTotalNum, total(FNum02) AS FTotalNum02, total(FMoney) AS FTotalMoney,
  total(FOtherMoney) AS FOtherMoney, total(FRecvMoney) AS FRecvMoney
FROM (
  SELECT sum(FNum) AS FNum, sum(FNum02) AS FNum02, sum(FMoney) AS FMoney, FOtherMoney, FRecvMoney
  FROM v_line WHERE FTable = $table$ AND FKind = $rep_kind$ $rep_condi$ GROUP BY FFormKey
)
