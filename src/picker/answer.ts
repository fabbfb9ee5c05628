import type { KnownRoute } from '@/screens/routes'
import { open, type ScreenParams } from '@/screens/stack'
import type { Row } from '@/utils/rows'

/** What a picker hands back to the screen that opened it, and to no other. */
export interface Picked<Chosen = Row> {
  data: Chosen[]
  /** The options that the opener gave; `fuzzy` says that a typed text is the answer, not chosen rows. */
  option: { fuzzy: boolean } & Record<string, unknown>
}

/** Opens a picker; undefined when the user goes back without choosing. */
export const pick = <Chosen = Row>(route: KnownRoute, params: ScreenParams = {}): Promise<Picked<Chosen> | undefined> =>
  open<Picked<Chosen>>(route, params)
