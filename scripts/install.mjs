import { spawn, spawnSync } from 'node:child_process'
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

const root = fileURLToPath(new URL('..', import.meta.url))
const file = (path) => `${root}/${path}`

/** Runs one of npm's commands or of the installed packages, on every system. */
function run(command, args, { must = true, env = {} } = {}) {
  const { status, error } = spawnSync(command, args, {
    cwd: root,
    stdio: 'inherit',
    // Windows starts npm, a script, only through its shell, which would split the path of Node.js at its blank.
    shell: process.platform === 'win32' && command === 'npm',
    env: { ...process.env, ...env },
  })
  if (must && (error || status !== 0)) process.exit(status || 1)
  return status
}

/** Runs the program of an installed package. */
export const runPackage = (program, args, options) =>
  run(process.execPath, [file(`node_modules/${program}`), ...args], options)

/** Runs the program of an installed package beside others, and keeps what it writes. */
export const runAside = (program, args) =>
  new Promise((done) => {
    const child = spawn(process.execPath, [file(`node_modules/${program}`), ...args], {
      cwd: root,
      stdio: ['ignore', 'pipe', 'pipe'],
    })
    let output = ''
    for (const stream of [child.stdout, child.stderr]) stream.setEncoding('utf8').on('data', (text) => (output += text))
    child.on('error', (error) => done({ passed: false, output: String(error) }))
    child.on('close', (status) => done({ passed: status === 0, output }))
  })

/** Installs the packages when they are missing or older than the lock file. */
export function install({ who = '启澜手机', older = true } = {}) {
  const { node } = process.versions
  const isFrom = (version) => node.localeCompare(version, undefined, { numeric: true }) >= 0
  // On the versions between, npm silently leaves out a part of the bundler.
  if (!isFrom('22.12') && !(older && isFrom('20.19') && !isFrom('21'))) {
    console.error(`${who} needs Node.js ${older ? '20.19 or a newer 20, or ' : ''}22.12 or newer; this is ${node}.`)
    process.exit(1)
  }
  const lock = readFileSync(file('package-lock.json'), 'utf8')
  const mark = file('node_modules/.installed-lock')
  if (existsSync(mark) && readFileSync(mark, 'utf8') === lock) return
  console.log('Installing packages ...')
  run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'])
  writeFileSync(mark, lock)
}
