/*
 * Lets several table reports share one screen, with a button that names the current one and
 * switches between them. On a switch, `begin` makes a fresh declaration and Vue puts a new table
 * in place of the old.
 */
import { defineComponent, h, ref, shallowRef } from 'vue'
import TableScreen from '@/report/table/TableScreen.vue'
import type { OpenReport, TableReport } from '@/report/types'
import type { Route } from '@/screens/declared'
import { useScreen } from '@/screens/useScreen'
import { choiceButton } from './board'

/** Tables that take turns on one screen, by the labels of their button. Each starts empty, on the days of the last. */
export const views = (declare: (route: Route) => Record<string, TableReport>) =>
  defineComponent(() => {
    const tables = declare(useScreen())
    const chosen = ref(0)
    const table = ref<InstanceType<typeof TableScreen>>()
    // `shown` is declared further down, which works because this callback runs only after a tap.
    const button = choiceButton(Object.keys(tables), chosen, (report) => (shown.value = begin(report)))

    // The new Symbol as key makes Vue discard the old table with its rows and filters. Dates are
    // carried over by label, so they survive only between views whose date filters are labelled
    // alike.
    function begin(last?: OpenReport) {
      const next = Object.values(tables)[chosen.value]!
      const filters = next.filters.map((filter) =>
        filter.kind === 'dates' ? { ...filter, initial: last?.values[filter.label] } : filter,
      )
      return { key: Symbol(), declaration: { ...next, filters, buttons: [button] }, scrolling: table.value?.scrolls }
    }
    const shown = shallowRef(begin())
    return () => h(TableScreen, { ...shown.value, ref: table })
  })
