/** Settings that name a company: editions, ports and module numbers may well be the same as the practice company's. */
const ofAccountSet = [
  'FAccName',
  'FTitle',
  'FSaleHost',
  'FSaleDBInstName',
  'FSaleDBName',
  'FAuthenTication',
  'FRuiTanIp',
]

/** What a built app misses without them. */
const wanted = {
  privacyPolicy: 'users are asked to consent to a page that does not open',
  filingNumber: 'the login shows no filing number',
  appStore: 'the login on an iPhone has no link to the App Store',
}

const settingsOf = ({ accountSets = [], share = {}, privacyPolicy, filingNumber }) => [
  ...accountSets.flatMap((set) => ofAccountSet.map((name) => ({ name, value: set?.[name] }))),
  ...Object.entries(share).map(([name, value]) => ({ name: `share.${name}`, value })),
  { name: 'privacyPolicy', value: privacyPolicy },
  { name: 'filingNumber', value: filingNumber },
]

/** Why an app with this installation shouldn't be handed to users. */
export function objections(installation, practice) {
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
