SELECT
  (SELECT IFNULL(sum(FSaleNum), 0) FROM v_sale WHERE FBillDate = date(clock())) AS FXSNum,
  (SELECT IFNULL(sum(FSaleMoney), 0) FROM v_sale WHERE FBillDate = date(clock())) AS FXSMoney,
  (SELECT IFNULL(sum(FSaleRetNum), 0) FROM v_sale WHERE FBillDate = date(clock())) AS FXTNum,
  (SELECT IFNULL(sum(FSaleRetMoney), 0) FROM v_sale WHERE FBillDate = date(clock())) AS FXTMoney,
  (SELECT IFNULL(sum(FInMoney), 0) FROM v_cash_ledger WHERE date(FFormDate) = date(clock())) AS FSKMoney,
  (SELECT IFNULL(sum(FOutMoney), 0) FROM v_cash_ledger WHERE date(FFormDate) = date(clock())) AS FFKMoney
