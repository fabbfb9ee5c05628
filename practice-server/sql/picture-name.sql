DELETE FROM bas_Picture WHERE FMasterKey = $rep_Key$ AND FSlot = $slot$;

INSERT INTO bas_Picture (FKey, FMasterKey, FSlot, FFile)
SELECT $rep_Key$ || '$slot$', $rep_Key$, $slot$, $rep_File$ WHERE $rep_File$ <> ''
