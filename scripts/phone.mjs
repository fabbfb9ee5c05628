import { existsSync } from 'node:fs'
import { install, runPackage } from './install.mjs'
import { adaptProjects } from './phoneProjects.mjs'

install()
runPackage('vite/bin/vite.js', ['build'])
for (const system of ['android', 'ios']) {
  runPackage('@capacitor/cli/bin/capacitor', [existsSync(system) ? 'sync' : 'add', system])
}
adaptProjects()
console.log('\nOpen them with: npx cap open android, npx cap open ios')
