import type { Component } from 'vue'
import { directories, type Entry } from './routes'

export const firstRoute = '/pages/login/login'

const registry = new Map(
  Object.entries(directories).flatMap(([directory, screens]) =>
    Object.entries<Entry>(screens).map(([name, entry]) => [`${directory}/${name}`, entry]),
  ),
)

export const entryOf = (route: string): Entry => registry.get(route) ?? {}

const files = import.meta.glob<{ default: Component }>([
  '/src/pages*/**/*.vue',
  '/src/pages*/**/*.ts',
  '!/src/**/*.test.ts',
])

/** A screen's file stands at its route. */
export async function loadScreen(route: string): Promise<Component> {
  const file = registry.has(route) ? (files[`/src${route}.vue`] ?? files[`/src${route}.ts`]) : undefined
  return (await (file ? file() : import('./NotBuiltYet.vue'))).default
}
