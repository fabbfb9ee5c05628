import { defineComponent, h } from 'vue'
import { useScreen } from '@/screens/useScreen'
import CardScreen from './cards/CardScreen.vue'
import type { CardReport, Route } from './types'

/** A report or a bill list drawn as cards, from its declaration. */
export const cardReport = (declaration: CardReport | ((route: Route) => CardReport)) =>
  defineComponent({
    setup() {
      const report = typeof declaration === 'function' ? declaration(useScreen()) : declaration
      return () => h(CardScreen, { declaration: report })
    },
  })
