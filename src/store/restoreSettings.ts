/*
 * Calls the stores' initialisers one after another, looking up a store just when its turn comes,
 * so that importing this module needs no active Pinia yet.
 */
import { usePrint } from './print'
import { useSystemSetting } from './systemSetting'
import { useSystemVerSetting } from './systemVerSetting'
import { useTableConfig } from './tableConfig'
import { useTableSetting } from './tableSetting'
import { useTableSort } from './tableSort'

/** What each login merges with the settings of this device, in this order. */
const storedModules: (() => void)[] = [
  () => useSystemVerSetting().init(),
  () => useTableSetting().initTableSetting(),
  () => useTableConfig().initTableConfig(),
  () => usePrint().initPrintList(),
  () => useTableSort().initTableSort(),
  () => useSystemSetting().initSystemSetting(),
]

/**
 * An initialiser that throws ends the loop, and those after it don't run.
 */
export const restoreSettings = () => storedModules.forEach((restore) => restore())
