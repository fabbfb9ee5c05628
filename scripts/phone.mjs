import { existsSync } from 'node:fs'
import { install, runPackage } from './install.mjs'
import { permit } from './permissions.mjs'

install()
runPackage('vite/bin/vite.js', ['build'])
for (const system of ['android', 'ios']) {
  if (!existsSync(system)) runPackage('@capacitor/cli/bin/capacitor', ['add', system])
  runPackage('@capacitor/cli/bin/capacitor', ['copy', system])
}
permit()
console.log('\nOpen them with: npx cap open android, npx cap open ios')
