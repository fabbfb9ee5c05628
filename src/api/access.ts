import type { AccountSet } from '@/platform/installation'
import { globalData, type LoginState } from '@/store/login'
import { abandoned } from '@/utils/failure'
import { post, type Body, type Options } from '@/utils/request'

/** Which data server is asked, and the API code that it gave out. A login has its own until it has succeeded. */
export type Access = Pick<LoginState, 'SysVer' | 'authenCode'>

export interface CallOptions extends Options {
  access?: Access
}

/** The address of a route on the account set's data server. */
function address(route: string, { SysVer, authenCode }: Access = globalData): string {
  const apiCode = authenCode ? `?apicode=${authenCode}` : ''
  return `https://${SysVer.FSaleHost}:${SysVer.FSalePort}${route}${apiCode}`
}

/** Exchanges the account set's token for the API code of the following calls. */
export async function judgeAuthen(SysVer: AccountSet): Promise<string> {
  const route = address('/api/dssAuthentication/shake', { SysVer, authenCode: '' })
  const reply = await post(route, { authentication: SysVer.FAuthenTication })
  return String(reply.apicode ?? '')
}

const handshakes = new Map<AccountSet, Promise<string>>()

/** One handshake serves all that wait for it. */
function newCode(set: AccountSet): Promise<string> {
  const code = handshakes.get(set) ?? judgeAuthen(set).finally(() => handshakes.delete(set))
  handshakes.set(set, code)
  return code
}

/** One call to the data server, which forgets its API codes with time and when it restarts: then a new one is fetched. */
export function call(route: string, body: Body, { access = globalData, ...options }: CallOptions = {}): Promise<Body> {
  const { SysVer, authenCode } = access
  const hasChangedCompany = () => access.SysVer !== SysVer
  async function renewed(): Promise<string> {
    if (!hasChangedCompany() && access.authenCode === authenCode) {
      const code = await newCode(SysVer)
      if (!hasChangedCompany()) access.authenCode = code
    }
    // A request of one company never goes to the server of the next.
    if (hasChangedCompany()) throw abandoned()
    return address(route, access)
  }
  return post(address(route, access), body, { ...options, renewed: SysVer.FAuthenTication ? renewed : undefined })
}
