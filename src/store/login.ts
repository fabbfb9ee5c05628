import { shallowReactive } from 'vue'
import type { AccountSet } from '@/platform/installation'

/** The logged-in user: what the app reads of the login's reply, and three members that the login adds. */
export interface UserInfo {
  FKey: string
  FCode: string
  FName: string
  FStaffKey: string
  FStaffName: string
  FAlias?: string
  FSignature?: string
  FMobile?: string
  FEmail?: string
  FDeptName?: string
  FRoleType: number
  /** Cost amounts are shown. */
  FIsView: boolean
  /** Money totals are shown. */
  szRole: boolean
}

export interface LoginState {
  SysVer: AccountSet
  userInfo: UserInfo
  /** Hidden section ids and module numbers, each a comma-separated text. */
  HideList: string
  HideModuleIdList: string
  ShareModule: Record<string, string>
  authenCode: string
  /** The chosen Bluetooth printer. Emptying it ends the connection. */
  bleDevice: { deviceId?: string; deviceName?: string }
  /** The company record that the desktop reads. */
  company: Record<string, unknown>
}

/** The login state: filled by each login, never cleared. */
export const globalData = shallowReactive<LoginState>({
  SysVer: {} as AccountSet,
  userInfo: {} as UserInfo,
  HideList: '',
  HideModuleIdList: '',
  ShareModule: {},
  authenCode: '',
  bleDevice: {},
  company: {},
})

let session = new AbortController()

/** A signal that is aborted when the user logs out or another one logs in. */
export const sessionSignal = (): AbortSignal => session.signal

/** Drops the replies that are still on their way: they belong to the user who has left. */
export function endSession(): void {
  session.abort()
  session = new AbortController()
  globalData.company = {}
}

export const edition = () => Number(globalData.SysVer.FVerId)

/** How an edition keeps its goods: as materials, or as goods of their own; other editions keep none. */
export function goodsIn(edition: number): 'material' | 'goods' | undefined {
  if ([2152, 2153, 2211, 2212, 2221].includes(edition)) return 'material'
  if ([2222, 2232, 2241, 2242, 2243, 2262].includes(edition)) return 'goods'
  return undefined
}
