-- Above 0 the customer owes us, or we owe the supplier. This bill counts whether it is audited or not.
WITH bill AS (
  SELECT FFormDate,
    CASE WHEN FKind IN (1004, 3924, 6021, 1130, 3904, 6002) THEN IFNULL(FPayMoney, 0) - FTotalMoney
      WHEN FKind IN (5000, 5001) THEN IFNULL(FOddMoney, 0) - FTotalMoney
      ELSE FTotalMoney - IFNULL(FRecvMoney, 0) - IFNULL(FYS2Money, 0) END AS FMoney
  FROM v_head WHERE FFormKey = $rep_FormKey$
), before AS (
  SELECT IFNULL(sum(CASE WHEN o.FOrganKind = 'KH' THEN l.FARMoney - l.FReceivedMoney ELSE l.FAPMoney - l.FPaidMoney END), 0)
    AS FMoney
  FROM v_organ o
  LEFT JOIN v_party_ledger l ON l.FPartyKey = o.FKey AND l.FFormKey <> $rep_FormKey$
    AND l.FFormDate <= IFNULL((SELECT FFormDate FROM bill), '9999')
  WHERE o.FKey = $rep_OrganKey$
)
SELECT (SELECT FAccountName FROM v_bill WHERE FFormKey = $rep_FormKey$) AS FAccName, before.FMoney AS FSqMoney,
  IFNULL((SELECT FMoney FROM bill), 0) AS FBqMoney, before.FMoney + IFNULL((SELECT FMoney FROM bill), 0) AS FQmMoney
FROM bas_Organ o, before WHERE o.FKey = $rep_OrganKey$
