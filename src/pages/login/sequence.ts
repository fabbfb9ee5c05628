import { judgeAuthen, type Access } from '@/api/access'
import { query, run, rowsOf } from '@/api/comm'
import { mLogin } from '@/api/login'
import { loadPermissions } from '@/api/rights'
import { alert, loading, toast } from '@/components/dialogs'
import type { AccountSet } from '@/platform/installation'
import { secrets } from '@/platform/secrets'
import { storage } from '@/platform/storage'
import { sameKey } from '@/saving/records'
import { close, restart, screens } from '@/screens/stack'
import { systemParamsIn, useCommon, type Permission, type SystemParam } from '@/store/common'
import { endSession, globalData, type UserInfo } from '@/store/login'
import { restoreSettings } from '@/store/restoreSettings'
import { Failure } from '@/utils/failure'
import { flagIn, type Row } from '@/utils/rows'
import { digits, quoted } from '@/utils/sql'

interface LoginForm {
  accountSet: AccountSet
  userCode: string
  password: string
  remember: boolean
  consent: boolean
}

const unreachable = '服务器连接失败，请稍后重试'
const moneyRoles = [1, 2, 3, 4, 5, 31, 32]

/**
 * Logs in and ends at the home screen, or back at the form with a message. If a session has run out, the form lies over
 * the open screens: the same user then comes back to them, and a login that fails changes nothing.
 */
export async function logIn(form: LoginForm): Promise<void> {
  const endWait = loading('登录中...')
  const overScreens = screens.value.length > 1
  try {
    if (!overScreens) await keepLogin(form)
    const access: Access = { SysVer: form.accountSet, authenCode: '' }
    if (form.accountSet.FAuthenTication) {
      try {
        access.authenCode = await judgeAuthen(form.accountSet)
      } catch {
        return toast(unreachable)
      }
    }
    const reply = await mLogin({ FCode: form.userCode, FPass: form.password }, access)
    const user = rowsOf(reply)[0]
    if (!user) return toast(String(reply.__msg || '用户名或密码错误'))
    const login = await readLogin(form, user, access)
    if (!login) return
    if (overScreens) await keepLogin(form)
    enter(login, overScreens)
  } catch (thrown) {
    const { isTold, unanswered, message } = Failure.of(thrown)
    if (!isTold) toast(unanswered ? unreachable : message)
  } finally {
    endWait()
  }
}

async function keepLogin({ accountSet, userCode, password, remember, consent }: LoginForm): Promise<void> {
  for (const name of ['FSaleHost', 'FSalePort', 'FSaleDBInstName', 'FAccName'] as const) {
    storage.set(name, accountSet[name])
  }
  storage.set('userCode', userCode)
  storage.set('rember', remember)
  storage.set('privacy', consent)
  await secrets.set('userPaw', remember ? password : '').catch((failure) => console.error('password not kept', failure))
}

interface Login {
  access: Access
  userInfo: UserInfo
  permissions: Permission[] | 'system'
  params: Record<string, SystemParam>
}

/** Reads all that a login needs from the server. If something is missing, it tells the user and gives undefined. */
async function readLogin({ userCode }: LoginForm, user: Row, access: Access): Promise<Login | undefined> {
  const key = String(user.FKey)
  // The user "system" holds every right.
  const isSystem = userCode === 'system'
  const permissions = isSystem ? 'system' : await loadPermissions(key, access).catch(unlessLost)
  const userInfo = { ...recordOf(user), ...(isSystem ? systemRole : await readRole(key, access)) }
  const params = await readParams(access)
  if (!params) return void alert('参数异常，请更新系统参数设置')
  if (!permissions) return void alert('权限获取异常，请联系启澜软件')
  await updateTable(access)
  return { access, userInfo, permissions, params }
}

/** Replaces the login before, all at once. Open screens stay only if the same user has logged in again. */
function enter({ access, userInfo, permissions, params }: Login, overScreens: boolean): void {
  const { SysVer } = access
  const isBack = overScreens && SysVer === globalData.SysVer && sameKey(userInfo.FKey, globalData.userInfo.FKey)
  if (!isBack) endSession()
  Object.assign(globalData, {
    ...access,
    userInfo,
    bleDevice: {},
    HideList: SysVer.FIPHONE_HideModule,
    HideModuleIdList: SysVer.FIPAD_HideModule,
    ShareModule: JSON.parse(SysVer.FShareModule || '{}'),
  })
  storage.set('FKey', userInfo.FKey)
  const common = useCommon()
  common.SET_SYSTEMPERMISSIONS(permissions)
  common.SET_SYSTEMPARAMS(params)
  restoreSettings()
  if (isBack) close()
  else restart('/pages/tabbar/index')
}

function recordOf(row: Row): Omit<UserInfo, keyof Role> {
  const text = (name: string) => String(row[name] ?? '')
  return {
    FKey: text('FKey'),
    FCode: text('FCode'),
    FName: text('FName'),
    FStaffKey: text('FStaffKey'),
    FStaffName: text('FStaffName'),
    FAlias: text('FAlias'),
    FSignature: text('FSignature'),
    FMobile: text('FMobile'),
    FEmail: text('FEmail'),
    FDeptName: text('FDeptName'),
  }
}

type Role = Pick<UserInfo, 'FRoleType' | 'FIsView' | 'szRole'>

const systemRole: Role = { FRoleType: 1, FIsView: true, szRole: true }

async function readRole(userKey: string, access: Access): Promise<Role> {
  const params = { $rep_Key$: quoted(userKey) }
  const [role] = await query('GetOneUserRole.sql', 'IPHONE_Comm', params, undefined, access)
  if (!role) throw new Failure('用户没有角色，请联系管理员')
  const FRoleType = Number(role.FRoleType)
  return { FRoleType, FIsView: flagIn(role, 'FIsView'), szRole: moneyRoles.includes(FRoleType) }
}

async function readParams(access: Access): Promise<Record<string, SystemParam> | undefined> {
  try {
    const [row] = await query('GetSysParameterValue.Sql', 'IPHONE_Comm', undefined, undefined, access)
    return systemParamsIn(String(row?.FSysParamVal))
  } catch (failure) {
    return unlessLost(failure)
  }
}

/** Only a server that has answered can be blamed for what is missing. */
function unlessLost(failure: unknown): undefined {
  if (failure instanceof Failure && failure.unanswered) throw failure
}

/** Has the server bring its tables up to the edition. The login goes on even if that fails. */
async function updateTable(access: Access): Promise<void> {
  try {
    const params = { $rep_Ver$: digits(access.SysVer.FVerId) }
    await run('UpdateTableStructure.Sql', 'IPHONE_COMM', params, undefined, access)
  } catch (failure) {
    console.error('table structure not updated', failure)
  }
}
