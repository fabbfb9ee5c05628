SELECT FName, FOrganKind FROM v_organ WHERE FKey = $key$
