SELECT *, FInStoreKey AS InStoreKey, FStoreKey AS StoreKey, FStoreKey AS FStorageKey, FPartyKey AS FBackPathKey
FROM v_bill WHERE FFormKey = $rep_key$
