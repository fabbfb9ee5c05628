import type { KnownRoute } from '@/screens/routes'
import type { SectionFlags } from '@/store/systemVerSetting'
import type { SystemSetting } from '@/store/systemSetting'
import type { Block, ByEdition, Entry, Section } from './entries'

/** What decides on a menu: the account set, the user's rights, and the choices of this device. */
export interface Viewer {
  edition: number
  /** Section ids, and module numbers, each a comma-separated text. */
  hiddenSections: string
  hiddenModules: string
  flags: SectionFlags
  modes: Pick<SystemSetting, 'totalShowMode' | 'DFTdetailsShowMode'>
  holds: (modules: readonly number[], right: number) => boolean
}

export interface ShownEntry extends Pick<Entry, 'right' | 'icon' | 'tone'> {
  label: string
  modules: readonly number[]
  to: KnownRoute | undefined
  /** The user holds the right; otherwise the entry is greyed. */
  allowed: boolean
}

export interface ShownSection {
  id: string
  title: string | undefined
  /** The flag that a tap on the title switches. */
  fold: string | undefined
  folded: boolean
  blocks: { columns: number; entries: ShownEntry[] }[]
}

/** The sections and entries that one user sees, in their order. */
export function visibleMenu(menu: readonly Section[], viewer: Viewer): ShownSection[] {
  const { edition, flags } = viewer
  const hiddenModules = viewer.hiddenModules.split(',').map(Number)
  const isShown = (flag: string) => flags[`show_${flag}`] === true

  return menu
    .filter((section) => exists(section, viewer))
    .flatMap((section) => {
      const title = isShown(section.flag) ? section.title : undefined
      const fold = section.title && !section.plain ? `zd_${section.flag}` : undefined
      const folded = fold !== undefined && flags[fold] === true
      const blocks = section.blocks
        .filter((block) => !folded && isShown(block.flag ?? section.flag) && builtFor(block, edition))
        .map(({ columns, entries }) => ({ columns, entries: entries.flatMap(shownEntry) }))
        .filter(({ entries }) => entries.length)
      return isShown(section.flag) || blocks.length ? { id: section.id, title, fold, folded, blocks } : []
    })

  function shownEntry(entry: Entry): ShownEntry | [] {
    const modules = [of(entry.modules, edition)].flat()
    if (modules.some((module) => hiddenModules.includes(module))) return []
    const { label, to, right, icon, tone } = entry
    return {
      label: of(label, edition),
      modules,
      to: typeof to === 'object' ? to[viewer.modes[to.mode]] : of(to, edition),
      allowed: viewer.holds(modules, right),
      right,
      icon,
      tone,
    }
  }
}

/** Whether the account set has the section: its edition includes it, and it doesn't hide it. */
export const exists = (section: Section, { edition, hiddenSections }: Pick<Viewer, 'edition' | 'hiddenSections'>) =>
  builtFor(section, edition) && !hiddenSections.split(',').includes(section.id)

const builtFor = ({ editions }: Section | Block, edition: number) => !editions || editions.includes(edition)

const of = <T>(value: ByEdition<T>, edition: number): T =>
  typeof value === 'function' ? (value as (edition: number) => T)(edition) : value
