import { computed } from 'vue'
import { chooseOne } from '@/components/sheets'
import { open } from '@/screens/stack'
import { useScreen } from '@/screens/useScreen'
import { useTableConfig } from '@/store/tableConfig'
import { useTableSetting } from '@/store/tableSetting'
import type { TableReport } from '../types'
import { settingsOf } from './columns'

/** What the user has set a table to, and the sheet behind the screen's button where it is set. */
export function useTableSheet(report: TableReport) {
  const { table, settings: name } = report
  const config = useTableConfig()
  const setting = useTableSetting()
  if (name) setting.declare(name, settingsOf(report))

  const frozen = computed(() => config.tables[table]?.freeze ?? true)
  const inSeason = computed(() => report.season !== undefined && (config.tables[table]?.nowSeason ?? false))

  const entries = () => [
    {
      label: frozen.value ? '取消冻结列' : '冻结列',
      choose: () => config.SetTableConfigItemStorage([table, 'freeze', !frozen.value]),
    },
    report.season && {
      label: inSeason.value ? '取消默认当前季节' : '默认当前季节',
      choose: () => config.SetTableConfigItemStorage([table, 'nowSeason', !inSeason.value]),
    },
    name && {
      label: '表格显示列配置',
      choose: () => void open('/pages-devovi/tableSetting/tableColSetting', { table: name }),
    },
  ]

  useScreen().onButton(async () => {
    const offered = entries().filter((entry) => typeof entry === 'object')
    const chosen = await chooseOne(offered.map(({ label }) => label))
    if (chosen !== undefined) offered[chosen]!.choose()
  })

  return { frozen, inSeason, settings: computed(() => (name ? setting.table[name] : undefined)) }
}
