import { defineComponent, h, type Component } from 'vue'
import { useScreen } from '@/screens/useScreen'
import BillScreen from './BillScreen.vue'
import type { BillKind } from './kinds'
import type { BillDeclaration } from './types'

type Kinds = readonly [BillKind, ...BillKind[]]
type Declare = (kind: BillKind) => BillDeclaration

export type EntryScreen = Component & { kinds: Kinds; declare: Declare }

/**
 * An entry screen. One of several kinds gets its kind as the route's parameter `kind`; the first counts where the
 * route names none. A declaration that depends on the kind or on the edition is a function.
 */
export function entryScreen(given: BillKind | Kinds, declared: BillDeclaration | Declare): EntryScreen {
  const kinds: Kinds = 'kind' in given ? [given] : given
  const declare = typeof declared === 'function' ? declared : () => declared
  const screen = defineComponent(() => {
    const wanted = useScreen().param('kind')
    const kind = kinds.find((one) => one.kind === wanted) ?? kinds[0]
    return () => h(BillScreen, { kind, declare })
  })
  return Object.assign(screen, { kinds, declare })
}
