/** What whoever installs the app configures: account sets, share service, addresses. */
interface Installation {
  accountSets: AccountSet[]
  share: { address: string; appId: string; appKey: string }
  privacyPolicy: string
  appStore: string
  filingNumber: string
  /** What is wrong with the file, told on the login screen. */
  faults: string[]
}

/** One company database; names and spellings are the ERP's. */
export interface AccountSet {
  FAccName: string
  FSaleHost: string
  FSalePort: string
  FSaleDBInstName: string
  FSaleDBName: string
  FVerId: string
  FTitle: string
  FIPHONE_BarMenu: string
  FIPHONE_HideModule: string
  FIPAD_HideModule: string
  FShareModule: string
  FAuthenTication: string
  FRuiTanIp: string
  FSharePort: string
  FModuleIndex: string
  FSysVerNum: string
}

const optional = {
  FSaleDBName: '',
  FVerId: '',
  FTitle: '',
  FIPHONE_BarMenu: '',
  FIPHONE_HideModule: '',
  FIPAD_HideModule: '',
  FShareModule: '',
  FAuthenTication: '',
  FRuiTanIp: '',
  FSharePort: '',
  FModuleIndex: '',
  FSysVerNum: '',
}
const needed = ['FAccName', 'FSaleHost', 'FSalePort', 'FSaleDBInstName'] as const

/** Keeps every usable account set and says what is wrong with the others. */
export function readInstallation(file: unknown): Installation {
  const given = isRecord(file) ? file : {}
  const faults: string[] = []
  const accountSets: AccountSet[] = []
  const entries = Array.isArray(given.accountSets) ? given.accountSets : []
  entries.forEach((entry: unknown, i) => {
    const texts = isRecord(entry)
      ? Object.fromEntries(Object.entries(entry).map(([name, value]) => [name, String(value ?? '')]))
      : {}
    const missing = needed.filter((name) => !texts[name])
    if (missing.length) faults.push(`第${i + 1}个账套配置缺少${missing.join('、')}`)
    else if (accountSets.some((set) => set.FAccName === texts.FAccName)) faults.push(`账套“${texts.FAccName}”重复`)
    else {
      const set = { ...optional, ...texts } as AccountSet
      accountSets.push(set)
      if (!shareModuleOf(set)) faults.push(`账套“${set.FAccName}”的分享配置有误，暂无法分享`)
    }
  })
  if (!accountSets.length) faults.push('没有可用的账套，请联系启澜软件')
  const text = (name: string, from: Record<string, unknown> = given) => String(from[name] ?? '')
  const share = isRecord(given.share) ? given.share : {}
  return {
    accountSets,
    share: {
      address: text('address', share),
      appId: text('appId', share),
      appKey: text('appKey', share),
    },
    privacyPolicy: text('privacyPolicy'),
    appStore: text('appStore'),
    filingNumber: text('filingNumber'),
    faults,
  }
}

/** The share module indexes of an account set by their keys; undefined when they can't be read. */
export function shareModuleOf({ FShareModule }: AccountSet): Record<string, string> | undefined {
  try {
    const indexes: unknown = JSON.parse(FShareModule || '{}')
    return isRecord(indexes) ? (indexes as Record<string, string>) : undefined
  } catch {
    return undefined
  }
}

export let installation = readInstallation({})

export async function loadInstallation(): Promise<void> {
  const file: unknown = await fetch('./installation.json')
    .then((reply) => reply.json())
    .catch(() => undefined)
  installation = readInstallation(file)
}

function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value)
}
