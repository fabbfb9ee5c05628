/*
 * Makes a component that hands a report's declaration to TableScreen. A declaration given as a
 * function is called once, in setup, with what useScreen returns.
 */
import { defineComponent, h } from 'vue'
import { useScreen } from '@/screens/useScreen'
import TableScreen from './table/TableScreen.vue'
import type { Route, TableReport } from './types'

/** A report drawn as a table, from its declaration. */
export const tableReport = (declaration: TableReport | ((route: Route) => TableReport)) =>
  defineComponent({
    setup() {
      const report = typeof declaration === 'function' ? declaration(useScreen()) : declaration
      return () => h(TableScreen, { declaration: report })
    },
  })
