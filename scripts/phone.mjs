import { existsSync, readFileSync } from 'node:fs'
import { install, runPackage } from './install.mjs'
import { adaptProjects } from './phoneProjects.mjs'
import { objections } from './practiceValues.mjs'

const capacitor = (...args) => runPackage('@capacitor/cli/bin/capacitor', args)
const read = (folder) => JSON.parse(readFileSync(`${folder}/installation.json`, 'utf8'))

install()
if (!process.argv.includes('--built')) runPackage('vite/bin/vite.js', ['build', '--logLevel', 'warn'])
for (const system of ['android', 'ios']) if (!existsSync(system)) capacitor('add', system)
adaptProjects()
capacitor('sync')
console.log('\nOpen them with: npx cap open android, npx cap open ios')

const faults = objections(read('dist'), read('practice-server'))
if (faults.length) {
  console.warn(`\nTHIS APP IS NOT READY FOR USERS.\n${faults.map((fault) => `  ${fault}`).join('\n')}`)
  console.warn('Write installation.json as "A real company" in README.md says, and run this again.')
}
