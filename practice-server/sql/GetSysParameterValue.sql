SELECT json_group_array(json_object('FParaCode', FParaCode, 'FName', FName, 'FValue', FValue)) AS FSysParamVal
FROM sys_Parameter
