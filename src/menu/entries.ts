import type { KnownRoute } from '@/screens/routes'
import { right } from '@/utils/permission'

/** What depends on the edition of the account set. */
export type ByEdition<T> = T | ((edition: number) => T)

/** Two reports of the same data; the user's setting says which one opens. */
interface ByMode {
  mode: 'totalShowMode' | 'DFTdetailsShowMode'
  grid: KnownRoute
  card: KnownRoute
}

type Modules = number | readonly number[]

export interface Entry {
  label: ByEdition<string>
  /** Module numbers: any held one enables the entry, any hidden one removes it. */
  modules: ByEdition<Modules>
  right: typeof right.open | typeof right.create
  to: ByEdition<KnownRoute | undefined> | ByMode
  icon?: string
  tone?: 'red' | 'green'
}

/** Entries that stand side by side. */
export interface Block {
  columns: 2 | 3
  entries: Entry[]
  editions?: readonly number[]
  /** Shown by a flag of its own, with its name on the visibility screen. */
  flag?: string
  setting?: string
}

export interface Section {
  /** The name by which an account set hides it. */
  id: string
  title?: string
  /** "1_2" is shown by show_1_2 and folded by zd_1_2. */
  flag: string
  /** A tap on its heading doesn't fold it. */
  plain?: true
  editions?: readonly number[]
  /** Its name on the visibility screen, if that isn't the title. */
  setting?: string
  blocks: Block[]
}

/** Opens a new bill. */
export const create = (label: Entry['label'], modules: Entry['modules'], to: Entry['to'], icon: string): Entry => ({
  label,
  modules,
  right: right.create,
  to,
  icon,
})

/** Opens a list, a report or a ledger. */
export const view = (label: Entry['label'], modules: Entry['modules'], to: Entry['to'], icon?: string): Entry => ({
  label,
  modules,
  right: right.open,
  to,
  icon,
})

/** Sets an entry apart from its neighbours, as a return from a shipment. */
export const red = (entry: Entry): Entry => ({ ...entry, tone: 'red' })
export const green = (entry: Entry): Entry => ({ ...entry, tone: 'green' })

/** One entry for each of up to three bill kinds, so that a kind keeps its column from row to row. */
export const row = (...entries: Entry[]): Block => ({ columns: 3, entries })

export const links = (...entries: Entry[]): Block => ({ columns: 2, entries })

export const pair = (mode: ByMode['mode'], grid: KnownRoute, card: KnownRoute): ByMode => ({ mode, grid, card })
