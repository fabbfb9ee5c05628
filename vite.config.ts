import { existsSync, readdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { VantResolver } from '@vant/auto-import-resolver'
import Components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vitest/config'
import app from './package.json' with { type: 'json' }
import { chunks } from './scripts/chunks.ts'
import { company } from './scripts/company.ts'
import { floor } from './scripts/floor/build.ts'

const vantStyles = readdirSync('node_modules/vant/es')
  .filter((name) => existsSync(`node_modules/vant/es/${name}/style/index.mjs`))
  .map((name) => `vant/es/${name}/style/index`)

// Newer versions of Node.js have a `localStorage` of their own, which would hide the tests' one.
const withoutStorage = ['--no-experimental-webstorage'].filter((flag) => process.allowedNodeEnvironmentFlags.has(flag))

// The mode "bench" builds one page of the benchmarks, which has neither the app's chunks nor all its controls.
export default defineConfig(({ mode }) => ({
  base: './',
  plugins: [
    vue(),
    Components({ dirs: [], resolvers: [VantResolver()], dts: mode !== 'bench' && 'src/components.d.ts' }),
    company(),
    floor(),
  ],
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  define: { __APP_VERSION__: JSON.stringify(app.version) },
  // Found at the start, or a page that meets its first van-button would be reloaded.
  optimizeDeps: {
    include: [
      ...Object.keys(app.dependencies).filter((name) => !['@noble/hashes', 'echarts'].includes(name)),
      ...['vant/es', ...vantStyles, '@noble/hashes/hmac.js', '@noble/hashes/legacy.js', '@noble/hashes/utils.js'],
      ...['echarts/core', 'echarts/charts', 'echarts/components', 'echarts/renderers'],
    ],
  },
  server: { host: '127.0.0.1' },
  preview: { host: '127.0.0.1' },
  build: {
    chunkSizeWarningLimit: 700,
    license: { fileName: 'licenses.md' },
    rolldownOptions: {
      output: {
        codeSplitting: mode === 'bench' || {
          groups: [{ debugName: 'engines', name: chunks(), includeDependenciesRecursively: false }],
        },
      },
      // What neighbouring screens share lies among their files, and is rightly bundled with them.
      onwarn: (warning, warn) =>
        void (/dynamically imported by \S+screens\/files/.test(warning.message) || warn(warning)),
    },
  },
  test: {
    environment: 'happy-dom',
    include: ['src/**/*.test.ts', 'practice-server/**/*.test.ts', 'scripts/**/*.test.ts'],
    // Many tests seed a company of their own, which takes a while on a busy machine.
    testTimeout: 300_000,
    hookTimeout: 300_000,
    setupFiles: ['tests/setup.ts'],
    // There a date taken in UTC is yesterday's until 8 o'clock.
    env: { TZ: 'Asia/Shanghai' },
    execArgv: withoutStorage,
    // Its components in one file instead of hundreds; its styles import CSS, which Node can't.
    alias: [{ find: /^vant(\/es)?$/, replacement: 'vant/lib/vant.es.js' }],
    server: { deps: { inline: [/vant\/es/] } },
  },
}))
