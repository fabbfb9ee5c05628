import { resolve } from 'node:path'
import { normalizePath, type Rolldown } from 'vite'

/**
 * The files in which the engines travel, each with the modules that bring the rest along. Left to itself the bundler
 * makes a file for each set of screens that share a module, and every file costs a phone some milliseconds.
 *
 * A chunk is loaded after those in its path. A module that several chunks need goes where their paths meet.
 */
const roots: Record<string, string[]> = {
  start: ['main.ts', 'pages/login/login.vue'],
  'start/home': ['screens/files.ts', 'pages/tabbar/index.vue'],
  'start/home/common/bill': ['bill/entryScreen.ts', 'bill/patterns.ts'],
  'start/home/common/bill/plain': ['bill/plain/index.ts'],
  'start/home/common/bill/goods': ['bill/goods/index.ts', 'bill/goods/columns.ts'],
  'start/home/common/bill/goods/sales': ['bill/sales/shipping.ts', 'bill/sales/ordering.ts', 'bill/sales/imports.ts'],
  'start/home/common/report': ['report/table/index.ts', 'report/cards/index.ts', 'bill/list.ts'],
  'start/home/common/picker': ['picker/list.ts'],
  'start/home/common/editor': ['editor/editorScreen.ts', 'editor/pages.ts'],
}

/** Says into which chunk a module goes. One that no engine needs stays with its screens. */
export function chunks(): Rolldown.CodeSplittingNameFunction {
  let paths: Map<string, string[]> | undefined
  return (id, graph) => (paths ??= pathsIn(graph)).get(id)?.at(-1)
}

function pathsIn(graph: Rolldown.ChunkingContext): Map<string, string[]> {
  const paths = new Map<string, string[]>()
  for (const [chunk, files] of Object.entries(roots)) {
    const path = chunk.split('/')
    const needed = new Set(files.map((file) => normalizePath(resolve('src', file))))
    for (const id of needed) {
      const module = graph.getModuleInfo(id)
      if (!module) throw new Error(`The chunk ${chunk} names no module: ${id}`)
      for (const imported of module.importedIds.flatMap(meantBy)) needed.add(imported)
      const shared = (paths.get(id) ?? path).filter((name, at) => name === path[at])
      paths.set(id, shared)
    }
  }
  return paths
}

/** The controls' index imports them all; which one a module uses shows in the style that it imports beside it. */
function meantBy(id: string): string[] {
  if (id.endsWith('/vant/es/index.mjs')) return []
  return [id, id.replace(/(\/vant\/es\/[\w-]+)\/style\//, '$1/')]
}
