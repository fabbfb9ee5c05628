SELECT refuse('请先审核') WHERE NOT EXISTS (SELECT 1 FROM com_BillInfo WHERE FFormKey = $rep_key$ AND FApproveState = 1);

UPDATE sal_order SET FClosed = $closed$ WHERE FFormKey = $rep_key$
