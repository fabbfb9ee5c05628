import { runnerImport, type Connect, type Plugin } from 'vite'
import type { Installation } from '../src/platform/installation.ts'
import type { Pace } from '../practice-server/pace.ts'
import { gateway, hostsOf } from './gateway.ts'
import { practice, readInstallation } from './installation.mjs'

/** Serves the installation, the gateway and the practice company beside the app, and builds the first into it. */
export function company(): Plugin {
  async function serve(middlewares: Connect.Server, installation: Installation): Promise<void> {
    const { module } = await runnerImport<typeof import('../practice-server/index.ts')>('./practice-server/index.ts')
    const { PRACTICE_CUSTOMERS: customers, PRACTICE_PACE: pace } = process.env
    const { handle } = await module.practiceServer({ customers: Number(customers) || undefined, pace: pace as Pace })
    middlewares.use('/installation.json', (_req, res) => {
      res.setHeader('Content-Type', 'application/json;charset=utf-8')
      res.end(JSON.stringify(installation))
    })
    const passOn = gateway(hostsOf(installation), handle)
    middlewares.use((req, res, next) => (req.url?.startsWith('/gateway/') ? passOn(req, res) : next()))
  }
  return {
    name: 'company',
    // Vite would let pages on other local ports read all it serves, the installation's keys included.
    config: () => ({ server: { cors: false }, preview: { cors: false } }),
    configureServer: (server) => (process.env.VITEST ? undefined : serve(server.middlewares, readInstallation())),
    // Tests and benchmarks open the built app: they get the practice company, whichever one was built into it.
    configurePreviewServer: (server) => serve(server.middlewares, practice),
    generateBundle() {
      this.emitFile({ type: 'asset', fileName: 'installation.json', source: JSON.stringify(readInstallation()) })
    },
  }
}
