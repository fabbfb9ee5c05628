SELECT * FROM bas_DeliveryAddr WHERE 1=1 $rep_condi$
