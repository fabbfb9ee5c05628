import { findChromium } from './chromium.mjs'
import { install, runPackage } from './install.mjs'

install()
runPackage('prettier/bin/prettier.cjs', ['--check', '--log-level', 'warn', '.'])
runPackage('vue-tsc/bin/vue-tsc.js', ['--noEmit'])
runPackage('eslint/bin/eslint.js', ['.'])
runPackage('vitest/vitest.mjs', ['run'])

if (findChromium()) {
  runPackage('vite/bin/vite.js', ['build', '--logLevel', 'warn'])
  runPackage('vitest/vitest.mjs', ['run', '--config', 'tests/vitest.config.ts'])
} else if (process.env.CI) {
  console.error('The browser tests need Chromium or Chrome.')
  process.exit(1)
} else {
  console.log('Browser tests skipped: install Chromium or Chrome, or set CHROMIUM to its path.')
}
