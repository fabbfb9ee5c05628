import { defineComponent, h } from 'vue'
import { useScreen } from '@/screens/useScreen'
import ListScreen from './ListScreen.vue'
import type { ListDef } from './types'

/** The parameters that the list was opened with: param() as text, params as they were handed over. */
export type Route = Pick<ReturnType<typeof useScreen>, 'param' | 'params'>

/** A list or picker at its route, from its declaration. */
export const list = (declaration: ListDef | ((route: Route) => ListDef)) =>
  defineComponent({
    setup() {
      const def = typeof declaration === 'function' ? declaration(useScreen()) : declaration
      return () => h(ListScreen, { def })
    },
  })
