SELECT refuse('该项已被单据使用，无法删除')
WHERE EXISTS (SELECT 1 FROM v_head
    WHERE $rep_key$ IN (FOrganKey, FOrgan1Key, FOrgan2Key, FOrgan3Key, FOrgan4Key, FDepotKey, FRecvAccKey, FPayAccKey))
  OR EXISTS (SELECT 1 FROM com_SettleList WHERE FOrganKey = $rep_key$)
  OR EXISTS (SELECT 1 FROM fin_InitList WHERE FOrganKey = $rep_key$)
  OR EXISTS (SELECT 1 FROM bas_Organ WHERE FParentKey = $rep_key$ AND FIsDeleted = 0);

UPDATE bas_Organ SET FIsDeleted = 1 WHERE FKey = $rep_key$
