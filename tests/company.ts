import { afterEach, beforeEach, vi } from 'vitest'
import { openClient } from '../practice-server/client'
import { alert, ask, toast } from '../src/components/dialogs'
import { send } from '../src/platform/http'
import { systemParamsIn, useCommon } from '../src/store/common'
import { globalData, type UserInfo } from '../src/store/login'

/**
 * lost: it never arrives. unanswered: the server does it, and the answer gets lost. blocked: a proxy answers.
 * refused: the server doesn't do it, and says so. broken: it can't, and its error status brings the reason. twice: the
 * phone sends it again, and hears what becomes of that.
 */
export type Fate = 'answered' | 'lost' | 'unanswered' | 'blocked' | 'refused' | 'broken' | 'twice'

/**
 * A practice company behind the app's own calls, for unit tests without a browser. The test file mocks
 * '@/platform/http'; `fate` decides what becomes of each call, and `habits` how the server keeps things.
 */
export async function openCompany() {
  const client = await openClient()
  const sent: { route: string; body: { list: unknown[] } }[] = []
  const calls: Promise<unknown>[] = []
  const company = {
    ...client,
    sent,
    /** Lets all calls arrive first that are still on their way. */
    close: () => Promise.allSettled(calls).then(client.close),
    /** What becomes of a call. A promise makes it late. */
    fate: (_route: string, _body: unknown): Fate | Promise<Fate> => 'answered',
    /** Envelopes that changed tables. */
    saves: () => sent.filter(({ body }) => JSON.stringify(body).includes('__updateTable')),
  }
  vi.mocked(send).mockImplementation(async ({ url, body }) => {
    const route = url.replace(/^https:\/\/[^/]+/, '')
    const content = JSON.parse(String(body)) as { list: unknown[] }
    sent.push({ route, body: content })
    const fate = await company.fate(route, content)
    if (fate === 'lost') throw new Error('lost')
    if (fate === 'blocked') return { status: 200, data: { message: 'blocked' } }
    if (fate === 'refused') return { status: 200, data: { __result: 1, __msg: '(1)refused' } }
    if (fate === 'broken') return { status: 500, data: { message: 'disk full' } }
    if (fate === 'twice') await client.post(route, content)
    const call = client.post(route, content)
    calls.push(call)
    const data = await call
    if (fate === 'unanswered') throw new Error('unanswered')
    return { status: 200, data }
  })
  await enter(client)
  return company
}

export type Company = Awaited<ReturnType<typeof openCompany>>

/** Each test gets a company of its own. */
export function companyForEach(opened: (company: Company) => void): void {
  let company: Company
  beforeEach(async () => {
    vi.spyOn(console, 'error').mockImplementation(() => {})
    opened((company = await openCompany()))
  })
  afterEach(() => company.close())
}

/** Answers every question in this way, and only records messages. The test file spies on '@/components/dialogs'. */
export function answerDialogs(answer: boolean): void {
  beforeEach(() => {
    vi.clearAllMocks()
    vi.mocked(alert).mockResolvedValue()
    vi.mocked(ask).mockResolvedValue(answer)
    vi.mocked(toast).mockReturnValue()
  })
}

/** Logs in as the administrator, who holds every right. */
export async function enter({ rows }: Pick<Awaited<ReturnType<typeof openClient>>, 'rows'>): Promise<void> {
  Object.assign(globalData.SysVer, { FSaleHost: 'practice', FSalePort: '443', FSaleDBInstName: 'jincheng2262' })
  const [user] = await rows('Login.sql', { $rep_User$: "'system'", $rep_Pass$: "'123456'" })
  globalData.userInfo = { ...user, FRoleType: 1, FIsView: true, szRole: true } as unknown as UserInfo
  const [params] = await rows('GetSysParameterValue.Sql')
  const common = useCommon()
  common.SET_SYSTEMPERMISSIONS('system')
  common.SET_SYSTEMPARAMS(systemParamsIn(String(params!.FSysParamVal)))
}
