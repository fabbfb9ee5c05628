/*
 * Joins a table's declaration with the flags and column settings in the stores, and gives them
 * back as computed values that follow later changes. The screen's button offers a sheet to change
 * them, along with the declaration's own entries.
 */
import { computed } from 'vue'
import { chooseOne } from '@/components/sheets'
import { open } from '@/screens/stack'
import { useScreen } from '@/screens/useScreen'
import { flagsKey, useTableConfig } from '@/store/tableConfig'
import { useTableSetting } from '@/store/tableSetting'
import type { Action, OpenReport, TableReport } from '../types'
import { settingsOf } from './columns'

/** What the user has set a table to, and the sheet behind the screen's button where it is set. */
export function useTableSheet(declaration: TableReport, report: OpenReport) {
  const { table = '', settings: hasSettings, season } = declaration
  const config = useTableConfig()
  const setting = useTableSetting()
  if (hasSettings) setting.declare(table, settingsOf(declaration))

  const freezes = Boolean(declaration.frozen?.length)
  const flags = computed(() => config.tables[flagsKey(table)])
  // Freezing is on until the user turns it off, while the season flag below starts off.
  const frozen = computed(() => freezes && (flags.value?.freeze ?? true))
  const inSeason = computed(() => Boolean(season && flags.value?.nowSeason))

  const flag = (label: string, flag: 'freeze' | 'nowSeason', on: boolean): Action => ({
    label: on ? `取消${label}` : label,
    tap: () => config.SetTableConfigItemStorage([flagsKey(table), flag, !on]),
  })
  const columns: Action = {
    label: '表格显示列配置',
    tap: () => open('/pages-devovi/tableSetting/tableColSetting', { table }),
  }

  // The entries are built at each tap, so their labels and the values they switch to fit the
  // current flags.
  useScreen().onButton(async () => {
    const offered = [
      ...(table && freezes ? [flag('冻结列', 'freeze', frozen.value)] : []),
      ...(season ? [flag('默认当前季节', 'nowSeason', inSeason.value)] : []),
      ...(hasSettings ? [columns] : []),
      ...(declaration.sheet?.() ?? []),
    ]
    // The column settings alone need no sheet.
    const alone = offered.length === 1 && hasSettings
    const chosen = alone ? 0 : await chooseOne(offered.map(({ label }) => label))
    // The first entry has index 0, so only undefined counts as no choice.
    if (chosen !== undefined) void offered[chosen]!.tap(report)
  })

  // Without settings of its own a table gives undefined here, and layoutOf then shows all columns.
  return { frozen, inSeason, settings: computed(() => (hasSettings ? setting.table[table] : undefined)) }
}
