SELECT sum(FSaleNum - FSaleRetNum) AS FTotalNum, sum(FSaleMoney - FSaleRetMoney) AS FTotalMoney
FROM v_sale WHERE FBillDate BETWEEN date($rep_DateStart$) AND date($rep_DateEnd$)
