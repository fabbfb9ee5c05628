/*
 * Starts the development server and prints its address, then the practice company's users or the
 * account sets of installation.json.
 */
import { install } from './install.mjs'
import { practice, readInstallation } from './installation.mjs'

install()
const installation = readInstallation()
/**
 * Imported only here, because a static import would be loaded before install() has run.
 */
const { createServer, runnerImport } = await import('vite')
const server = await createServer()
await server.listen()

console.log(`\n启澜手机: ${server.resolvedUrls?.local[0]}\n`)
// Compares identity: readInstallation() has to hand out the practice object itself.
if (installation === practice) {
  const { module } = await runnerImport('./practice-server/users.ts')
  console.log('The practice company. Its users (code / password):')
  for (const { code, password, about } of module.practiceUsers) console.log(`  ${code} / ${password}  ${about}`)
} else {
  console.log('The company of installation.json:')
  for (const { FAccName, FSaleHost, FSalePort } of installation.accountSets) {
    console.log(`  ${FAccName} on ${FSaleHost}:${FSalePort}`)
  }
}
console.log('\nCtrl+C stops it.')
