import { base } from './base'
import { desktop } from './desktop'
import type { Section } from './entries'
import { finance } from './finance'
import { production } from './production'
import { sales } from './sales'
import { exists, type Viewer } from './visibleMenu'
import { warehouse } from './warehouse'

interface Menu {
  name: string
  icon: string
  sections: Section[]
}

/** The tabs of the home screen. */
export const tabs: readonly Menu[] = [
  { name: '桌面', icon: 'desktop-o', sections: desktop },
  { name: '销售', icon: 'cart-o', sections: sales },
  { name: '财务', icon: 'balance-o', sections: finance },
  { name: '采购\\生产', icon: 'logistics', sections: production },
  { name: '仓库', icon: 'shop-o', sections: warehouse },
]

export const baseMenu: Menu = { name: '基础', icon: 'user-o', sections: base }

/** An account set can name the tabs in its own words: a comma-separated text. */
export function tabNames(barMenu: string): string[] {
  const given = barMenu.split(',')
  return tabs.map(({ name }, at) => given[at] || name)
}

interface SwitchGroup {
  name: string
  rows: { label: string; value: string }[]
}

/** The switches that show or hide the sections of this account set, under the name of their menu. */
export function sectionSwitches(barMenu: string, viewer: Pick<Viewer, 'edition' | 'hiddenSections'>): SwitchGroup[] {
  const names = [...tabNames(barMenu), baseMenu.name]
  return [...tabs, baseMenu].map(({ sections }, at) => ({
    name: names[at]!,
    rows: sections
      .filter((section) => exists(section, viewer))
      .flatMap((section) =>
        [section, ...section.blocks].flatMap(({ flag, setting }) =>
          flag ? { label: setting ?? section.title ?? '', value: `show_${flag}` } : [],
        ),
      )
      .sort((one, other) => (one.value < other.value ? -1 : 1)),
  }))
}
