-- What ledger totals and statements read, on top of the two ledgers of views.sql.

-- The kinds of bill that reach a ledger, as statements call them.
CREATE VIEW v_caption (FKind, FCaption) AS VALUES
  (1003, '发货单'), (3923, '发货单'), (6020, '发货单'), (1004, '退货单'), (3924, '退货单'), (6021, '退货单'),
  (3903, '采购入库单'), (6001, '采购入库单'), (3904, '采购退货单'), (6002, '采购退货单'),
  (1129, '外发收货单'), (1130, '外发退货单'), (1152700, '生产入库单'),
  (5001, '收款单'), (5000, '付款单'), (5008, '其他应收单'), (5007, '其他应付单'), (5002, '费用单'), (5004, '存取款单'),
  (5010, '期初录入'), (5011, '期初录入');

-- The party ledger, bill by bill: FBilled raises what a customer owes us or we owe the others, FSettled lowers it.
CREATE VIEW v_debt AS
SELECT FPartyKey, FFormKey, FKind, FCode, FFormDate, FEntered, FRemark,
  round(total(FARMoney + FAPMoney), 4) AS FBilled, round(total(FReceivedMoney + FPaidMoney), 4) AS FSettled
FROM v_party_ledger
GROUP BY FPartyKey, FFormKey;

-- Every partner with the sums of its debts, also one without a bill.
CREATE VIEW v_balance AS
SELECT o.FKey AS FOrganKey, o.FOrganKind, o.FOrganCode, o.FOrganName, o.FLinkMan, o.FLinkTel, o.FAreaName, o.FTRManName,
  IFNULL(d.FBilled, 0) AS FBilled, IFNULL(d.FSettled, 0) AS FSettled, round(IFNULL(d.FBilled - d.FSettled, 0), 4) AS FOwed
FROM v_organ o
LEFT JOIN (SELECT FPartyKey, sum(FBilled) AS FBilled, sum(FSettled) AS FSettled FROM v_debt GROUP BY 1) d
  ON d.FPartyKey = o.FKey
WHERE IFNULL(o.FIsDeleted, 0) = 0;

CREATE VIEW v_account AS
SELECT a.FKey AS FOrganKey, a.FName AS FOrganName, a.FCode AS FAccCode, a.FName AS FAccName, k.FName AS FBankName,
  a.FAccBank AS FOpeningAccBank
FROM bas_Organ a
LEFT JOIN bas_Organ k ON k.FKey = a.FParentKey
WHERE a.FKind = 31 AND IFNULL(a.FIsDeleted, 0) = 0;
