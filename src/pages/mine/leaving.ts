import { ask } from '@/components/dialogs'
import { secrets } from '@/platform/secrets'
import { storage } from '@/platform/storage'
import { firstRoute } from '@/screens/registry'
import { restart } from '@/screens/stack'
import { endSession } from '@/store/login'

/** Forgets the password and the server of the last login; its account set and user stay to be offered. */
export async function logOut(): Promise<void> {
  const text = '退出登录将清空账号信息，登录时需重新输入账号密码，是否确认退出登录？'
  if (!(await ask({ text }))) return
  for (const key of ['FSaleHost', 'FSalePort', 'FSaleDBInstName', 'FKey']) storage.set(key, '')
  storage.remove('privacy')
  storage.remove('rember')
  await secrets.set('userPaw', '').catch((failure) => console.error('password not cleared', failure))
  leave()
}

export async function leaveSystem(): Promise<void> {
  if (await ask({ text: '退出系统将返回登录页面，是否确认退出系统？' })) leave()
}

function leave(): void {
  endSession()
  restart(firstRoute)
}
