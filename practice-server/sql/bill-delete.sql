SELECT refuse('没有这张单据') WHERE NOT EXISTS (SELECT 1 FROM v_head WHERE FFormKey = $rep_key$);

SELECT refuse('当前单据已审核，无法删除')
WHERE EXISTS (SELECT 1 FROM com_BillInfo WHERE FFormKey = $rep_key$ AND FApproveState = 1);

DELETE FROM com_SettleList WHERE FMasterKey = $rep_key$;
DELETE FROM com_AttachFiles WHERE FMasterKey = $rep_key$;
DELETE FROM com_SMInputList WHERE FFormKey = $rep_key$;
DELETE FROM com_BillInfo WHERE FFormKey = $rep_key$;
DELETE FROM sto_StockList WHERE FFormKey = $rep_key$;
DELETE FROM sto_StockList_KH WHERE FFormKey = $rep_key$;
DELETE FROM sal_orderList WHERE FFormKey = $rep_key$;
DELETE FROM sal_orderList_KH WHERE FFormKey = $rep_key$;
DELETE FROM pur_OrderList WHERE FFormKey = $rep_key$;
DELETE FROM fin_FinanceList WHERE FFormKey = $rep_key$;
DELETE FROM fin_InitList WHERE FFormKey = $rep_key$;
DELETE FROM mak_StockList WHERE FFormKey = $rep_key$;
DELETE FROM mak_StockList_KH WHERE FFormKey = $rep_key$;
DELETE FROM mak_StockList_KHNew WHERE FFormKey = $rep_key$;
DELETE FROM sto_Stock WHERE FFormKey = $rep_key$;
DELETE FROM sal_order WHERE FFormKey = $rep_key$;
DELETE FROM pur_Order WHERE FFormKey = $rep_key$;
DELETE FROM fin_Finance WHERE FFormKey = $rep_key$;
DELETE FROM fin_Init WHERE FFormKey = $rep_key$;
DELETE FROM mak_Stock WHERE FFormKey = $rep_key$
