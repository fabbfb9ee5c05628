import { baseMenu, tabs } from '@/menu/menus'
import { visibleMenu } from '@/menu/visibleMenu'
import { directories, type KnownRoute } from '@/screens/routes'

export const editions = [2262, 2222, 2211, 2232]

/** What every entry of the menus opens, in both display modes, with the first edition that has it. */
export const menuRoutes = new Map<KnownRoute, number>()
for (const edition of editions) {
  for (const mode of ['grid', 'card'] as const) {
    const viewer = {
      edition,
      hiddenSections: '',
      hiddenModules: '',
      flags: new Proxy({}, { get: (_, flag: string) => flag.startsWith('show_') }),
      modes: { totalShowMode: mode, DFTdetailsShowMode: mode },
      holds: () => true,
    }
    const shown = [...tabs, baseMenu].flatMap(({ sections }) => visibleMenu(sections, viewer))
    for (const { to } of shown.flatMap(({ blocks }) => blocks.flatMap(({ entries }) => entries))) {
      if (to && !menuRoutes.has(to)) menuRoutes.set(to, edition)
    }
  }
}

const inMenus = new Set([...menuRoutes.keys()].map((to) => to.split('?')[0]))

/** The screens that no menu opens. */
export const otherRoutes = Object.entries(directories)
  .flatMap(([directory, screens]) => Object.keys(screens).map((name) => `${directory}/${name}` as KnownRoute))
  .filter((route) => !inMenus.has(route))
