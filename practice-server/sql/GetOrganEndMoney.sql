-- Above 0 the customer owes us, or we owe any other partner. This bill counts whether it is audited or not.
WITH bill AS MATERIALIZED (
  SELECT h.FTable, h.FFormDate, IFNULL(b.rowid, 1e9) AS FEntered, h.FTotalMoney, h.FYS2Money, h.FAccountKey
  FROM v_party h LEFT JOIN com_BillInfo b ON b.FFormKey = h.FFormKey
  WHERE h.FFormKey = $rep_FormKey$
), figures AS MATERIALIZED (
  SELECT (
    SELECT total(l.FARMoney - l.FReceivedMoney + l.FAPMoney - l.FPaidMoney) FROM v_party_ledger l
    WHERE l.FPartyKey = $rep_OrganKey$
      AND NOT EXISTS (SELECT 1 FROM bill WHERE (bill.FFormDate, bill.FEntered) <= (l.FFormDate, l.FEntered))
  ) AS FSqMoney, iif(FOrganKind = 'KH', 1, -1) * (
    -- An order enters no ledger: it shows what it will come to.
    SELECT total(CASE FTable WHEN 'sal_order' THEN FTotalMoney - IFNULL(FYS2Money, 0) WHEN 'pur_Order' THEN -FTotalMoney
      ELSE (SELECT total(FCharged - FSettled) FROM v_party_entry WHERE FFormKey = $rep_FormKey$) END)
    FROM bill
  ) AS FBqMoney
  FROM v_organ WHERE FKey = $rep_OrganKey$
)
SELECT (SELECT a.FName FROM bill JOIN bas_Organ a ON a.FKey = bill.FAccountKey) AS FAccName, FSqMoney, FBqMoney,
  FSqMoney + FBqMoney AS FQmMoney
FROM figures
