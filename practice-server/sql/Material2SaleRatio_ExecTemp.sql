-- What the shares are parts of: the quantity sold, but the net amount.
SELECT sum(FSaleNum) AS FSaleTotalNum, sum(FSaleMoney - FSaleRetMoney) AS FSaleTotalMoney
FROM v_sale WHERE FBillDate BETWEEN date($rep_DateStart$) AND date($rep_DateEnd$)
