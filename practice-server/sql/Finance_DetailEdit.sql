SELECT * FROM fin_FinanceList WHERE FFormKey = $rep_key$ ORDER BY rowid
