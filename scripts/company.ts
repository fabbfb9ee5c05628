import { existsSync, readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { runnerImport, type Connect, type Plugin } from 'vite'
import { gateway, hostsOf, type InstallationFile } from './gateway.ts'

const file = (path: string) => fileURLToPath(new URL(`../${path}`, import.meta.url))

/** The installation's own configuration, or the practice company where there is none. */
function installation(): string {
  const own = file('installation.json')
  return readFileSync(existsSync(own) ? own : file('practice-server/installation.json'), 'utf8')
}

/** A file that can't be read names no server; the login screen tells that there are no account sets. */
function hosts(): Set<string> {
  try {
    return hostsOf(JSON.parse(installation()) as InstallationFile)
  } catch (error) {
    console.error(`installation.json: ${String(error)}`)
    return new Set()
  }
}

/** Serves the configuration, the gateway and the practice company beside the app, and builds the first into it. */
export function company(): Plugin {
  async function serve(middlewares: Connect.Server): Promise<void> {
    const { module } = await runnerImport<typeof import('../practice-server/index.ts')>(
      file('practice-server/index.ts'),
    )
    const practice = await module.practiceServer({ customers: Number(process.env.PRACTICE_CUSTOMERS) || undefined })
    middlewares.use('/installation.json', (_req, res) => {
      res.setHeader('Content-Type', 'application/json;charset=utf-8')
      res.end(installation())
    })
    const passOn = gateway(hosts, practice.handle)
    middlewares.use((req, res, next) => (req.url?.startsWith('/gateway/') ? passOn(req, res) : next()))
  }
  return {
    name: 'company',
    // Vite would let pages on other local ports read all it serves, the installation's keys included.
    config: () => ({ server: { cors: false }, preview: { cors: false } }),
    configureServer: (server) => (process.env.VITEST ? undefined : serve(server.middlewares)),
    configurePreviewServer: (server) => serve(server.middlewares),
    generateBundle() {
      this.emitFile({ type: 'asset', fileName: 'installation.json', source: installation() })
    },
  }
}
