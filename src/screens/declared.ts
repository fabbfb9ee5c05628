import { defineComponent, h, type Component } from 'vue'
import { useScreen } from './useScreen'

/** What a screen was opened with: param() as text, params as they were handed over. */
export type Route = Pick<ReturnType<typeof useScreen>, 'param' | 'params'>

/**
 * Makes screens out of declarations, all drawn by the same view. A declaration can be a function of what the screen was
 * opened with.
 */
export const declared =
  <Declaration extends object>(view: Component) =>
  (given: Declaration | ((route: Route) => Declaration)) =>
    defineComponent(() => {
      const declaration = typeof given === 'function' ? (given as (route: Route) => Declaration)(useScreen()) : given
      return () => h(view, { declaration })
    })
