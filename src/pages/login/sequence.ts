import { query, run, rowsOf, type Row } from '@/api/comm'
import { judgeAuthen, mLogin } from '@/api/login'
import { loadPermissions } from '@/api/rights'
import { alert, loading, toast } from '@/components/dialogs'
import type { AccountSet } from '@/platform/installation'
import { secrets } from '@/platform/secrets'
import { storage } from '@/platform/storage'
import { restart } from '@/screens/stack'
import { systemParamsIn, useCommon, type Permission, type SystemParam } from '@/store/common'
import { endSession, globalData, type UserInfo } from '@/store/login'
import { restoreSettings } from '@/store/restoreSettings'
import { digits, quoted } from '@/utils/sql'

interface LoginForm {
  accountSet: AccountSet
  userCode: string
  password: string
  remember: boolean
  consent: boolean
}

const noAnswer = '服务器连接失败，请稍后重试'
const moneyRoles = [1, 2, 3, 4, 5, 31, 32]

/** Logs in and ends at the home screen, or back at the form with a message. */
export async function logIn(form: LoginForm): Promise<void> {
  const endWait = loading('登录中...')
  try {
    chooseAccountSet(form.accountSet)
    await keepLogin(form)
    const token = form.accountSet.FAuthenTication
    if (token) {
      try {
        globalData.authenCode = await judgeAuthen(token)
      } catch {
        return toast(noAnswer)
      }
    }
    const reply = await mLogin({ FCode: form.userCode, FPass: form.password })
    const user = rowsOf(reply)[0]
    if (!user) return toast(String(reply.__msg || '用户名或密码错误'))
    await enter(form, user)
  } catch (failure) {
    // The request wrapper has told what the server refused; no answer at all is told here.
    if (failure === '请求失败' || typeof failure === 'object') toast(noAnswer)
    else if (typeof failure === 'string' && failure !== 'err') toast(failure)
    if (failure !== undefined) console.error('login', failure)
  } finally {
    endWait()
  }
}

function chooseAccountSet(accountSet: AccountSet): void {
  endSession()
  Object.assign(globalData, {
    SysVer: accountSet,
    authenCode: '',
    bleDevice: {},
    HideList: accountSet.FIPHONE_HideModule,
    HideModuleIdList: accountSet.FIPAD_HideModule,
    ShareModule: JSON.parse(accountSet.FShareModule || '{}'),
  })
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

async function enter({ userCode }: LoginForm, user: Row): Promise<void> {
  storage.set('FKey', user.FKey)
  globalData.userInfo = recordOf(user)
  const permissions = await readRights(userCode, String(user.FKey))
  restoreSettings()
  const params = await readParams()
  if (!params) return void alert('参数异常，请更新系统参数设置')
  useCommon().SET_SYSTEMPARAMS(params)
  if (!permissions) return void alert('权限获取异常，请联系启澜软件')
  await updateTable()
  // After a session that ran out, screens of another company may lie below.
  restart('/pages/tabbar/index')
}

function recordOf(row: Row): UserInfo {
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
    FRoleType: 0,
    FIsView: false,
    szRole: false,
  }
}

/** The user "system" holds every right. Undefined when the rights couldn't be read. */
async function readRights(userCode: string, userKey: string): Promise<Permission[] | 'system' | undefined> {
  const common = useCommon()
  if (userCode === 'system') {
    globalData.userInfo = { ...globalData.userInfo, FRoleType: 1, FIsView: true, szRole: true }
    common.SET_SYSTEMPERMISSIONS('system')
    return 'system'
  }
  const permissions = await loadPermissions(userKey).catch(() => undefined)
  if (permissions) common.SET_SYSTEMPERMISSIONS(permissions)
  const [role] = await query('GetOneUserRole.sql', 'IPHONE_Comm', { $rep_Key$: quoted(userKey) })
  if (!role) throw '用户没有角色，请联系管理员'
  const FRoleType = Number(role.FRoleType)
  globalData.userInfo = {
    ...globalData.userInfo,
    FRoleType,
    FIsView: Boolean(role.FIsView),
    szRole: moneyRoles.includes(FRoleType),
  }
  return permissions
}

async function readParams(): Promise<Record<string, SystemParam> | undefined> {
  try {
    const [row] = await query('GetSysParameterValue.Sql', 'IPHONE_Comm')
    return systemParamsIn(String(row?.FSysParamVal))
  } catch {
    return undefined
  }
}

/** The server brings its tables to the edition; the login goes on whatever comes of it. */
async function updateTable(): Promise<void> {
  try {
    await run('UpdateTableStructure.Sql', 'IPHONE_COMM', { $rep_Ver$: digits(globalData.SysVer.FVerId) })
  } catch (failure) {
    console.error('table structure not updated', failure)
  }
}
