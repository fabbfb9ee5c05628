SELECT refuse('单据尚未审核')
WHERE NOT EXISTS (SELECT 1 FROM com_BillInfo WHERE FFormKey = $rep_key$ AND FApproveState = 1);

UPDATE com_BillInfo SET FApproveState = 2, FApproverKey = $rep_Userkey$, FApprover = $rep_UserName$, FApproveTime = clock()
WHERE FFormKey = $rep_key$
