import { getNowTime, upCommData } from '@/api/comm'
import { alert, toast } from '@/components/dialogs'
import { outcomeOf, runSave, type Ending, type Outcome } from '@/saving/outcome'
import { reloadBelow } from '@/screens/stack'
import { quoted } from '@/utils/sql'
import { changesOf, markSaved } from './changes'
import { isUnseen, sentOf, setValue, settledOf, valueOf } from './form'
import { learnKept } from './learning'
import { beginNext } from './life'
import type { Form } from './types'
import { hasArrived, obstacleTo, serverHolds, valuesAfterSave } from './versions'

/**
 * go on: after a new record the form is ready for the next one, and a stored record stays open for changes. view: the
 * form turns read-only.
 */
type Afterwards = 'go on' | 'view'

/** Only one save runs at a time, and the form can't be changed while it runs. */
export async function save(form: Form, afterwards: Afterwards): Promise<void> {
  if (!form.editing || form.saving) return
  if (await runSave(form, () => checkAndSend(form))) finish(form, afterwards)
}

const refusal = (text: string) => () => alert(text, { title: '保存失败' })

async function checkAndSend(form: Form): Promise<Ending> {
  const { declared, page, record } = form
  for (const check of declared.checks) {
    const objection = await check(form)
    if (objection) return typeof objection === 'string' ? () => page.tellFailedCheck(objection) : objection
  }
  const obstacle = await obstacleTo(form)
  if (obstacle) {
    // The list below still shows the record as it was before another phone changed or deleted it.
    reloadBelow()
    return refusal(obstacle)
  }
  const isFree = await declared.isFree({
    $rep_EditState$: record.saved ? '1' : '0',
    $rep_Key$: quoted(record.key),
    $rep_Code$: quoted(sentOf(form, declared.code)),
    $rep_Name$: quoted(sentOf(form, declared.name)),
  })
  return isFree ? send(form) : refusal('编号或名称已存在')
}

async function send(form: Form): Promise<Outcome> {
  const list = changesOf(form)
  const sent = valuesAfterSave(form)
  const outcome = await outcomeOf(
    () => upCommData({ list }),
    () => hasArrived(form, sent),
  )
  if (outcome === 'done') {
    form.storedValues = sent
    form.unanswered = []
    markSaved(form)
    await linkPictures(form)
  } else {
    // The save may still arrive. And a refusal may be the answer to a repeated request: then the server has stored the
    // first.
    form.unanswered = [...form.unanswered, sent]
  }
  return outcome
}

async function linkPictures(form: Form): Promise<void> {
  const { pictures } = form.declared
  if (!pictures) return
  const { field, link } = pictures
  const outcome = await outcomeOf(
    async () => {
      const links = await Promise.allSettled(link(form))
      for (const one of links) if (one.status === 'rejected') throw one.reason
    },
    () => serverHolds(form, field),
  )
  const stored = new Map(form.storedValues)
  if (outcome === 'done') {
    stored.set(field, valueOf(form, field))
  } else {
    // It isn't known which of the pictures the server has.
    stored.delete(field)
    const told = outcome === 'unknown' ? '无法确认图片是否已保存' : '图片没有保存'
    void alert(`资料已保存，但${told}。请检查网络后修改该资料，再次保存图片`, { title: '图片上传失败!' })
  }
  form.storedValues = stored
}

function finish(form: Form, afterwards: Afterwards): void {
  const { declared, isNew } = form
  // If this fails, the record is saved all the same, and the request has told the user the server's reason.
  declared.afterSave?.(form.record.key).catch(() => {})
  if (!isNew || form.page.confirmsNew) toast('保存成功', 'success')
  for (const field of form.values.keys()) {
    if (!isUnseen(form, field)) setValue(form, field, settledOf(form, field))
  }
  if (isNew && afterwards === 'go on') {
    form.notice = noticeOf(form)
    beginNext(form)
  } else {
    form.isNew = false
    form.editing = afterwards === 'go on'
    learnKept(form)
  }
}

function noticeOf(form: Form): Form['notice'] {
  const { name, code, another } = form.declared
  const record = `${valueOf(form, name)}（${valueOf(form, code)}）`
  const [, hour, minute, second] = getNowTime().split(/[ :]/)
  return {
    record,
    text: `${record}已经保存成功, 您可以继续添加${another}!`,
    time: `保存时间: ${hour}点${minute}分${second}秒`,
  }
}
