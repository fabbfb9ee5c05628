import { run, runUpdate } from '@/api/comm'
import { alert, ask, hideLoading, loading, toast } from '@/components/dialogs'
import { close, reloadBelow, top } from '@/screens/stack'
import { globalData } from '@/store/login'
import { checkPermi, right } from '@/utils/permission'
import { isTold } from '@/utils/request'
import { quoted } from '@/utils/sql'

type Modules = number | readonly number[]

/** One audit and one delete at a time in the whole app, however often the button is tapped. */
const running = { audit: false, delete: false }

/** How long a deleted bill stays on the screen, in milliseconds. */
const closingDelay = 1200

const parameters = (formKey: string) => {
  const { FKey, FName } = globalData.userInfo
  return {
    $rep_key$: quoted(formKey),
    $rep_Userkey$: quoted(FKey),
    $rep_UserName$: quoted(FName),
    $rep_User$: quoted(FName),
  }
}

/** Audits a bill, or un-audits an audited one; true once the server has done it. */
export async function useAuditBill(
  modules: Modules,
  saved: boolean,
  approveState: number,
  sqlStem: string,
  formKey: string,
): Promise<boolean> {
  const audited = approveState === 1
  const action = audited ? '反审核' : '审核'
  if (!checkPermi(modules, audited ? right.unaudit : right.audit)) return refuse('暂无权限')
  if (!saved) return refuse('请先保存单据')
  if (running.audit) return false
  running.audit = true
  loading(`${action}中`)
  try {
    await runUpdate(`${sqlStem}.Sql`, 'IPHONE_Bill', parameters(formKey))
  } catch (failure) {
    return isTold(failure) ? false : refuse(`${action}失败，请检查网络后重试`)
  } finally {
    running.audit = false
    hideLoading()
  }
  reloadBelow()
  toast(`${action}成功`, 'success')
  return true
}

/** Deletes a bill after a question, and then closes its screen. */
export async function useDeleteBill(
  modules: Modules,
  saved: boolean,
  approveState: number,
  sqlStem: string,
  formKey: string,
): Promise<void> {
  if (!checkPermi(modules, right.delete)) return void refuse('暂无权限')
  if (!saved) return void refuse('请先保存单据')
  if (approveState === 1) return alert('当前单据已审核，无法删除', { confirm: '好的' })
  if (running.delete || !(await ask({ text: '是否删除此单据？', confirmColour: '#cf1322' }))) return
  running.delete = true
  const screen = top()
  loading('删除中')
  try {
    await run(`${sqlStem}.Sql`, 'IPHONE_Bill', parameters(formKey))
  } catch (failure) {
    if (!isTold(failure)) toast('删除失败，请检查网络后重试')
    return
  } finally {
    running.delete = false
    hideLoading()
  }
  reloadBelow()
  toast('删除成功', 'success', closingDelay)
  setTimeout(() => close(screen), closingDelay)
}

function refuse(text: string): false {
  toast(text)
  return false
}
