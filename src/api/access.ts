import type { AccountSet } from '@/platform/installation'
import { globalData, type LoginState } from '@/store/login'
import { abandoned } from '@/utils/failure'
import { post, type Body, type Options } from '@/utils/request'

/** Whose data server is asked, and the API code that it gave out: of the user, or of one who is just logging in. */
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

/** One call to the data server, which forgets its API codes when it restarts, and with age: then it gives a new one. */
export function call(route: string, body: Body, { access = globalData, ...options }: CallOptions = {}): Promise<Body> {
  const { SysVer, authenCode } = access
  const isLeft = () => access.SysVer !== SysVer
  async function renewed(): Promise<string> {
    if (!isLeft() && access.authenCode === authenCode) {
      const code = await newCode(SysVer)
      if (!isLeft()) access.authenCode = code
    }
    // What belongs to one company never goes to the next.
    if (isLeft()) throw abandoned()
    return address(route, access)
  }
  return post(address(route, access), body, { ...options, renewed: SysVer.FAuthenTication ? renewed : undefined })
}
