-- Above 0 the customer owes us, or we owe any other partner. This bill counts whether it is audited or not.
WITH bill AS (
  SELECT h.FFormDate, IFNULL(b.rowid, 1e9) AS FEntered,
    -- An order enters no ledger: it shows what it will come to.
    CASE h.FTable WHEN 'sal_order' THEN h.FTotalMoney - IFNULL(h.FYS2Money, 0) WHEN 'pur_Order' THEN -h.FTotalMoney
      ELSE (SELECT total(FCharged - FSettled) FROM v_party_entry WHERE FFormKey = $rep_FormKey$) END AS FMoney
  FROM v_head h LEFT JOIN com_BillInfo b ON b.FFormKey = h.FFormKey
  WHERE h.FFormKey = $rep_FormKey$
), figures AS (
  SELECT (
    SELECT total(l.FARMoney - l.FReceivedMoney + l.FAPMoney - l.FPaidMoney) FROM v_party_ledger l
    WHERE l.FPartyKey = $rep_OrganKey$
      AND NOT EXISTS (SELECT 1 FROM bill WHERE (bill.FFormDate, bill.FEntered) <= (l.FFormDate, l.FEntered))
  ) AS FSqMoney, iif(FOrganKind = 'KH', 1, -1) * (SELECT total(FMoney) FROM bill) AS FBqMoney
  FROM v_organ WHERE FKey = $rep_OrganKey$
)
SELECT (SELECT FAccountName FROM v_bill WHERE FFormKey = $rep_FormKey$) AS FAccName, FSqMoney, FBqMoney,
  FSqMoney + FBqMoney AS FQmMoney
FROM figures
