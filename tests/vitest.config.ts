import { fileURLToPath } from 'node:url'
import { defineConfig } from 'vitest/config'

/** Browser tests of the built app against the practice company. */
export default defineConfig({
  resolve: { alias: { '@': fileURLToPath(new URL('../src', import.meta.url)) } },
  test: {
    include: ['tests/**/*.test.ts'],
    environment: 'node',
    testTimeout: 300_000,
    hookTimeout: 300_000,
    expect: { poll: { timeout: 15_000 } },
    fileParallelism: true,
    maxWorkers: 4,
    maxConcurrency: 3,
  },
})
