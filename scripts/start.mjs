import { install } from './install.mjs'

install()
const { createServer, runnerImport } = await import('vite')
const server = await createServer()
await server.listen()
const { module } = await runnerImport('./practice-server/users.ts')

console.log(`\n启澜手机: ${server.resolvedUrls?.local[0]}\n\nPractice users (code / password):`)
for (const { code, password, about } of module.practiceUsers) console.log(`  ${code} / ${password}  ${about}`)
console.log('\nCtrl+C stops it.')
