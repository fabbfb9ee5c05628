SELECT * FROM v_bill WHERE FFormKey = $key$
