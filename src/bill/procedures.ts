import { run, runUpdate } from '@/api/comm'
import { alert, ask, toast, whileLoading } from '@/components/dialogs'
import { outcomeOf, type Outcome } from '@/saving/outcome'
import { close, reloadBelow, top } from '@/screens/stack'
import { globalData } from '@/store/login'
import { checkPermi, right } from '@/utils/permission'
import { isTold } from '@/utils/request'
import { quoted } from '@/utils/sql'

type Modules = number | readonly number[]

/** How the server is asked about the bill. */
interface Witness {
  /** Before the run: why it must not be sent. */
  obstacle?: () => Promise<string | undefined>
  /** After a run without an answer. */
  isDone: () => Promise<boolean>
}

/** One at a time in the whole app, however often a button is tapped. */
let running = false

/** Runs a procedure of the server on a stored bill, and tells what became of it. True once it is done. */
export async function runOnBill(action: string, write: () => Promise<unknown>, witness: Witness, mask?: number) {
  if (running) return false
  running = true
  const outcome = await whileLoading<Outcome>(`${action}中`, async () => {
    const obstacle = await witness.obstacle?.()
    if (!obstacle) return outcomeOf(write, witness.isDone)
    void alert(obstacle, { confirm: '好的' })
    return 'refused'
  }).catch((failure: unknown) => (isTold(failure) ? 'refused' : 'failed'))
  running = false
  if (outcome === 'done' || outcome === 'unknown') reloadBelow()
  if (outcome === 'done') toast(`${action}成功`, 'success', mask)
  else if (outcome === 'failed') toast(`${action}失败，请检查网络后重试`)
  else if (outcome === 'unknown') void alert(`无法确认${action}是否成功，请在网络恢复后返回列表查看`)
  return outcome === 'done'
}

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
  witness: Witness,
): Promise<boolean> {
  const audited = approveState === 1
  if (!checkPermi(modules, audited ? right.unaudit : right.audit)) return refuse('暂无权限')
  if (!saved) return refuse('请先保存单据')
  const write = () => runUpdate(`${sqlStem}.Sql`, 'IPHONE_Bill', parameters(formKey))
  return runOnBill(audited ? '反审核' : '审核', write, witness)
}

/** How long a deleted bill stays on the screen, in milliseconds. */
const closingDelay = 1200

/** Deletes a bill after a question, and then closes its screen. */
export async function useDeleteBill(
  modules: Modules,
  saved: boolean,
  approveState: number,
  sqlStem: string,
  formKey: string,
  witness: Witness,
): Promise<void> {
  if (!checkPermi(modules, right.delete)) return void refuse('暂无权限')
  if (!saved) return void refuse('请先保存单据')
  if (approveState === 1) return alert('当前单据已审核，无法删除', { confirm: '好的' })
  if (running || !(await ask({ text: '是否删除此单据？', confirmColour: '#cf1322' }))) return
  const screen = top()
  const write = () => run(`${sqlStem}.Sql`, 'IPHONE_Bill', parameters(formKey))
  if (await runOnBill('删除', write, witness, closingDelay)) setTimeout(() => close(screen), closingDelay)
}

function refuse(text: string): false {
  toast(text)
  return false
}
