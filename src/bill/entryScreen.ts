import { defineComponent, h, type Component } from 'vue'
import { useScreen } from '@/screens/useScreen'
import BillScreen from './BillScreen.vue'
import type { BillKind } from './kinds'
import type { BillDeclaration } from './types'

type Declare = BillDeclaration | ((kind: BillKind) => BillDeclaration)

/**
 * An entry screen. A screen of several kinds gets its kind as the route's parameter `kind`; the first one counts
 * where the route names none.
 */
export function entryScreen(kinds: BillKind | readonly [BillKind, ...BillKind[]], declare: Declare): Component {
  const [first, ...others] = 'kind' in kinds ? [kinds] : kinds
  return defineComponent(() => {
    const wanted = useScreen().param('kind')
    const kind = others.find((other) => other.kind === wanted) ?? first
    return () => h(BillScreen, { kind, declare: typeof declare === 'function' ? declare : () => declare })
  })
}
