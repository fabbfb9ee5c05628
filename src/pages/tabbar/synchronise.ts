/*
 * Runs the three parts of a synchronisation side by side under one waiting sign and tells how it
 * ended. `loadFigures` reports a failure by resolving to false, while a rejection of any part
 * leads to the catch.
 */
import { run } from '@/api/comm'
import { loadPermissions } from '@/api/rights'
import { loading, toast } from '@/components/dialogs'
import { useCommon } from '@/store/common'
import { globalData, sessionSignal } from '@/store/login'
import { tellFailure } from '@/utils/failure'
import { digits } from '@/utils/sql'

/** Brings the server's tables up to the edition, and reads the user's rights and the desktop's figures anew. */
export async function synchronise(loadFigures: () => Promise<boolean>): Promise<void> {
  // Taken before any waiting, so that it belongs to the session in which the sync began.
  const session = sessionSignal()
  const endWait = loading('同步中...', session)
  try {
    const [haveCome] = await Promise.all([loadFigures(), updateTables(), reloadRights()])
    if (haveCome) toast('同步成功!', 'success')
    else if (!session.aborted) toast('部分数据未能更新，请稍后重试')
  } catch (failure) {
    tellFailure(failure, '无法确认同步是否完成，请稍后重试')
  } finally {
    endWait()
  }
}

const updateTables = async () =>
  run('UpdateTableStructureEx.Sql', 'IPHONE_COMM', { $rep_Ver$: digits(globalData.SysVer.FVerId) })

async function reloadRights(): Promise<void> {
  const common = useCommon()
  // "system" stands in place of a list of rights, so none is read.
  if (common.systemPermissions === 'system') return
  common.SET_SYSTEMPERMISSIONS(await loadPermissions(globalData.userInfo.FKey))
}
