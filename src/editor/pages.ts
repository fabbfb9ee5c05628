import { alert, ask, toast } from '@/components/dialogs'
import { copyAsNew, modify } from './life'
import { save } from './saving'
import type { Button, EditorPage } from './types'

const modifying: Button = { label: '修改', when: 'viewing', run: modify }

/** For records with few fields, which can always be changed. */
export const shortPage: EditorPage = {
  opensBy: 'key',
  opensReadOnly: false,
  confirmsNew: false,
  buttons: [{ label: '保存', when: 'editing', run: (form) => save(form, 'go on') }],
  tellFailedCheck: (text) => toast(text),
}

/** Shows a stored record read-only until the user taps 修改. */
export const guardedPage: EditorPage = {
  opensBy: 'formKey',
  opensReadOnly: true,
  confirmsNew: false,
  buttons: [modifying, { label: '保存', when: 'editing', run: (form) => save(form, form.isNew ? 'go on' : 'view') }],
  tellFailedCheck: (title) => ask({ title, text: '', confirmColour: '#004A8D' }),
}

/** Like `guardedPage`, for records that are often copied from each other. */
export const copyingPage: EditorPage = {
  ...guardedPage,
  buttons: [
    modifying,
    { label: '复制新增', when: 'viewing', run: copyAsNew },
    { label: '保存新增', when: 'editing', run: (form) => save(form, 'go on') },
    { label: '保存', when: 'editing', run: (form) => save(form, 'view') },
  ],
  tellFailedCheck: (text) => alert(text, { confirm: '好的' }),
}
