DELETE FROM sys_BillDefault
WHERE FConfigId = $rep_ConfigId$ AND FUserKey = $rep_UserKey$ AND FFieldName = $rep_OrganKeyName$;

INSERT INTO sys_BillDefault (FKey, FConfigId, FUserKey, FFieldName, FOrganKey, FRemark)
SELECT $rep_UserKey$ || '$rep_ConfigId$' || $rep_OrganKeyName$, $rep_ConfigId$, $rep_UserKey$, $rep_OrganKeyName$,
  $rep_OrganKey$, $rep_Remark$
WHERE CAST($rep_ClearFlag$ AS INTEGER) = 0
