/*
 * Feeds visibleMenu from the login data, the stores and the permission check, and hands the result
 * out as a computed value.
 */
import { computed } from 'vue'
import { edition, globalData } from '@/store/login'
import { useSystemSetting } from '@/store/systemSetting'
import { useSystemVerSetting } from '@/store/systemVerSetting'
import { checkPermi } from '@/utils/permission'
import type { Section } from './entries'
import { visibleMenu } from './visibleMenu'

/** A menu as the logged-in user sees it. It follows his settings and rights. */
export function useMenu(menu: readonly Section[]) {
  const setting = useSystemSetting()
  const sections = useSystemVerSetting()
  // The viewer is built inside the getter, so reactive values read there are tracked; built
  // outside, it would be read just once.
  return computed(() =>
    visibleMenu(menu, {
      edition: edition(),
      hiddenSections: globalData.HideList,
      hiddenModules: globalData.HideModuleIdList,
      flags: sections.zd,
      modes: setting,
      holds: (modules, right) => checkPermi(modules, right),
    }),
  )
}
