import { existsSync, readFileSync } from 'node:fs'

const needed = ['FAccName', 'FSaleHost', 'FSalePort', 'FSaleDBInstName', 'FVerId']
const optional = [
  ...['FSaleDBName', 'FTitle', 'FIPHONE_BarMenu', 'FIPHONE_HideModule', 'FIPAD_HideModule'],
  ...['FShareModule', 'FAuthenTication', 'FRuiTanIp', 'FSharePort', 'FModuleIndex', 'FSysVerNum'],
]

const texts = (given, names) => Object.fromEntries(names.map((name) => [name, String(given?.[name] ?? '')]))

export const practice = parseInstallation(readFileSync('practice-server/installation.json'))

/** The company's own file, or the practice company's where there is none. A faulty one ends the command. */
export function readInstallation() {
  if (!existsSync('installation.json')) return practice
  try {
    return parseInstallation(readFileSync('installation.json'))
  } catch (fault) {
    console.error(`installation.json: ${fault.message}.`)
    process.exit(1)
  }
}

/** Every setting as a text; throws what is wrong, without a value from the file, which may be secret. */
export function parseInstallation(bytes) {
  const file = parse(bytes)
  if (!file?.accountSets?.length) throw new Error('"accountSets" lists no account set')
  const accountSets = Array.from(file.accountSets, (set) => texts(set, [...needed, ...optional]))
  accountSets.forEach((set, at) => {
    const fault = faultOf(set, accountSets.slice(0, at))
    if (fault) throw new Error(`account set ${at + 1} ${fault}`)
  })
  const share = texts(file.share, ['address', 'appId', 'appKey'])
  const isReachable = !share.address || /^https:\/\/[^/]/.test(share.address)
  if (!isReachable) throw new Error('the address of "share" must begin with https://')
  return { accountSets, share, ...texts(file, ['privacyPolicy', 'appStore', 'filingNumber']) }
}

function parse(bytes) {
  let text
  try {
    // It passes over the mark that Windows editors write at the start.
    text = new TextDecoder('utf-8', { fatal: true }).decode(bytes)
  } catch {
    throw new Error('it must be saved as UTF-8')
  }
  try {
    return JSON.parse(text)
  } catch ({ message }) {
    // The parser says where it stopped by a position, or by quoting what stands there.
    const quoted = /"(.*)"/s.exec(message)?.[1]
    const at = /position (\d+)/.exec(message)?.[1] ?? (quoted ? text.indexOf(quoted) : text.length)
    const line = text.slice(0, at).split('\n').length
    throw new Error(`a comma, quote or bracket is missing or too many near line ${line}`)
  }
}

function faultOf(set, before) {
  const missing = needed.filter((name) => !set[name])
  if (missing.length) return `lacks ${missing.join(', ')}`
  if (before.some(({ FAccName }) => FAccName === set.FAccName)) return 'has the same FAccName as another'
  if (/[/\s]|:\d*$/.test(set.FSaleHost)) return 'has an FSaleHost that is more than a name: no "https://", port or path'
  if (!/^\d+$/.test(set.FSalePort) || set.FSalePort > 65535) return 'has an FSalePort that is no port number'
  if (!/^\d+$/.test(set.FVerId)) return 'has an FVerId that is no number'
  if (!isJsonObject(set.FShareModule || '{}')) return 'has an FShareModule that is no JSON text of an object'
}

function isJsonObject(text) {
  try {
    return /^\s*{/.test(text) && Boolean(JSON.parse(text))
  } catch {
    return false
  }
}

/** Settings that name a company: editions, ports and module numbers may well be the same as the practice company's. */
const ofCompany = ['FAccName', 'FTitle', 'FSaleHost', 'FSaleDBInstName', 'FSaleDBName', 'FAuthenTication', 'FRuiTanIp']

/** What a built app misses without them. */
const wanted = {
  privacyPolicy: 'users are asked to consent to a page that does not open',
  filingNumber: 'the login shows no filing number',
  appStore: 'the login on an iPhone has no link to the App Store',
}

const settingsOf = ({ accountSets, share, privacyPolicy, filingNumber }) => [
  ...accountSets.flatMap((set) => ofCompany.map((name) => ({ name, value: set[name] }))),
  ...Object.entries(share).map(([name, value]) => ({ name: `share.${name}`, value })),
  { name: 'privacyPolicy', value: privacyPolicy },
  { name: 'filingNumber', value: filingNumber },
]

/** Why an app with this installation shouldn't be handed to users. */
export function objections(installation) {
  if (JSON.stringify(installation) === JSON.stringify(practice)) {
    return ['It holds the practice company, which no phone can reach: nobody can log in.']
  }
  const practised = settingsOf(practice)
  const left = settingsOf(installation).filter(
    ({ name, value }) => value && practised.some((one) => one.name === name && one.value === value),
  )
  return [
    ...new Set(left.map(({ name, value }) => `${name} is still the practice company's "${value}".`)),
    ...Object.entries(wanted).flatMap(([name, lack]) => (installation[name] ? [] : `${name} is empty: ${lack}.`)),
  ]
}
