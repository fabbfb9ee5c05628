import { install, runPackage } from './install.mjs'

install()
runPackage('vite/bin/vite.js', ['build', '--logLevel', 'warn'])
const { runnerImport } = await import('vite')
const { module } = await runnerImport('./scripts/bench/run.ts')
await module.run(process.argv.slice(2))
process.exit()
