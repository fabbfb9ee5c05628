/*
 * Makes the Android and iOS projects: builds the web app, adds the project folders that don't
 * exist yet, adapts them, syncs them with Capacitor and checks that their files can be read.
 */
import { existsSync, readFileSync } from 'node:fs'
import { install, runPackage } from './install.mjs'
import { objections, readInstallation } from './installation.mjs'
import { checkProjects } from './phoneCheck.mjs'
import { adaptProjects } from './phoneProjects.mjs'

const capacitor = (...args) => runPackage('@capacitor/cli/bin/capacitor', args)

install({ who: 'npm run phone', older: false })
const installation = readInstallation()
// With --built the build is skipped, but only if dist/ holds this very installation, compared as
// JSON text.
if (!process.argv.includes('--built')) {
  runPackage('vite/bin/vite.js', ['build', '--logLevel', 'warn'])
} else if (readFileSync('dist/installation.json', 'utf8') !== JSON.stringify(installation)) {
  console.error('dist/ was built with another installation.json: run "npm run phone" without --built.')
  process.exit(1)
}
for (const system of ['android', 'ios']) if (!existsSync(system)) capacitor('add', system)
adaptProjects()
capacitor('sync')
await checkProjects()
console.log('\nOpen them with: npx cap open android, npx cap open ios')

/**
 * Objections only warn: the projects are finished by now.
 */
const faults = objections(installation)
if (faults.length) {
  console.warn(`\nTHIS APP IS NOT READY FOR USERS.\n${faults.map((fault) => `  ${fault}`).join('\n')}`)
  console.warn('Write installation.json as "A real company" in README.md says, and run this again.')
}
