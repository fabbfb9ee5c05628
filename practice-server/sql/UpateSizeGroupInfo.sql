-- Groups come as "key,key", their slots as "key,null,key|key". A group that isn't named has lost its last size.
DELETE FROM bas_SizeGroup;

INSERT INTO bas_SizeGroup (FKey, FSizeGroupKey, FSNCode, FSizeKey)
SELECT g.key || '-' || s.key, '{' || upper(trim(g.value, '{}')) || '}', printf('%02d', s.key + 1), '{' || upper(trim(s.value, '{}')) || '}'
FROM json_each('["' || replace($rep_SizeGroupList$, ',', '","') || '"]') g
JOIN json_each('["' || replace($rep_SizeList$, '|', '","') || '"]') l ON l.key = g.key
JOIN json_each('["' || replace(l.value, ',', '","') || '"]') s
WHERE s.value NOT IN ('null', '')
