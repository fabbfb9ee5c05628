import { alert, toast, whileLoading } from '@/components/dialogs'
import { outcomeOf, type Outcome } from '@/saving/outcome'
import { reloadBelow } from '@/screens/stack'
import { globalData } from '@/store/login'
import { tellFailure } from '@/utils/failure'
import { quoted } from '@/utils/sql'

/** How the server is asked about the bill. */
interface Witness {
  /** Asked before the run. A text says why it must not be sent. */
  obstacle?: () => Promise<string | undefined>
  /** Asked after a run without an answer. */
  isDone: () => Promise<boolean>
}

/** Only one procedure runs at a time in the whole app, however often a button is tapped. */
let running = false

/** Runs a procedure of the server on a stored bill, and tells what became of it. True once it is done. */
export async function runOnBill(action: string, write: () => Promise<unknown>, witness: Witness, mask?: number) {
  if (running) return false
  running = true
  const failed = `${action}失败，请检查网络后重试`
  const outcome = await whileLoading<Outcome>(`${action}中`, async () => {
    const obstacle = await witness.obstacle?.()
    if (!obstacle) return outcomeOf(write, witness.isDone)
    // The list below still shows the bill as it was before another phone changed it.
    reloadBelow()
    void alert(obstacle, { confirm: '好的' })
    return 'refused'
  }).catch((failure: unknown) => tellFailure(failure, failed))
  running = false
  if (outcome === 'done' || outcome === 'unknown') reloadBelow()
  if (outcome === 'done') toast(`${action}成功`, 'success', mask)
  else if (outcome === 'failed') toast(failed)
  else if (outcome === 'unknown') void alert(`无法确认${action}是否成功，请在网络恢复后返回列表查看`)
  return outcome === 'done'
}

/** What the procedures of audit and deletion are told. */
export function parameters(formKey: string) {
  const { FKey, FName } = globalData.userInfo
  return {
    $rep_key$: quoted(formKey),
    $rep_Userkey$: quoted(FKey),
    $rep_UserName$: quoted(FName),
    $rep_User$: quoted(FName),
  }
}
