import type { Component } from 'vue'
import { directories, type ScreenEntry } from './routes'

export const firstRoute = '/pages/login/login'

const registry = new Map(
  Object.entries(directories).flatMap(([directory, screens]) =>
    Object.entries<ScreenEntry>(screens).map(([name, entry]) => [`${directory}/${name}`, entry]),
  ),
)

export const entryOf = (route: string): ScreenEntry => registry.get(route) ?? {}

/** Kept once loaded: then a screen's file is requested right at the tap, and not only after its frame is drawn. */
let files: typeof import('./files').files | undefined

/** A screen's file stands at its route. */
export async function loadScreen(route: string): Promise<Component> {
  if (route === firstRoute) return (await import('@/pages/login/login.vue')).default
  files ??= (await import('./files')).files
  const file = registry.has(route) && (files[`/src${route}.vue`] ?? files[`/src${route}.ts`])
  if (!file) throw new Error('no such screen')
  return (await file()).default
}
