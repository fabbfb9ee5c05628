import type { Component } from 'vue'

/** The files of all screens, by their paths. The list is long, so the login doesn't wait for it. */
export const files = import.meta.glob<{ default: Component }>([
  '/src/pages*/**/*.vue',
  '/src/pages*/**/*.ts',
  '!/src/**/*.test.ts',
])
