/*
 * Runs the checks side by side, then the browser tests once all of them have passed. Any failed
 * check ends the command with code 1.
 */
import { findChromium } from './chromium.mjs'
import { install, runAside, runPackage } from './install.mjs'

/** Runs a check and prints its whole output at its end, so that it doesn't mix with that of the others. */
async function check(name, program, args) {
  const start = Date.now()
  const { passed, output } = await runAside(program, args)
  console.log(`${passed ? '✓' : '✗'} ${name} (${Math.round((Date.now() - start) / 1000)} s)`)
  if (output.trim()) console.log(output)
  // A list either way, so that flat() leaves just the names of the failed checks.
  return passed ? [] : [name]
}

install()
const browser = findChromium()
/**
 * A failed check resolves like a passed one, so the others still run to their end and report.
 */
const checks = await Promise.all([
  check('format', 'prettier/bin/prettier.cjs', ['--check', '--log-level', 'warn', '.']),
  check('types', 'vue-tsc/bin/vue-tsc.js', ['--noEmit']),
  check('lint', 'eslint/bin/eslint.js', ['.']),
  check('unit tests', 'vitest/vitest.mjs', ['run']),
  check('build', 'vite/bin/vite.js', ['build', '--logLevel', 'warn']),
])
const failed = checks.flat()
if (failed.length) {
  console.error(`Failed: ${failed.join(', ')}`)
  process.exit(1)
}

// Without a browser the tests are skipped on a developer's machine, but fail the command where CI
// is set.
if (browser) {
  runPackage('vitest/vitest.mjs', ['run', '--config', 'tests/vitest.config.ts'])
} else if (process.env.CI) {
  console.error('The browser tests need Chromium or Chrome.')
  process.exit(1)
} else {
  console.log('Browser tests skipped: install Chromium or Chrome, or set CHROMIUM to its path.')
}
