SELECT * FROM bas_DeliveryAddr WHERE FMasterKey = $rep_Organkey$
