import { closeDialog, closeToast, showDialog, showToast, type DialogOptions } from 'vant'
import 'vant/es/dialog/style/index'
import 'vant/es/toast/style/index'
import { shallowRef } from 'vue'
import { addLayer } from '@/screens/layers'

/** The wait that `loading` shows is up; a message takes its place. */
let waiting = false

/** A short message; the success icon says that something was done. A masking one keeps taps away so many ms. */
export function toast(text: string, icon?: 'success', mask?: number): void {
  waiting = false
  showToast({
    message: text,
    type: icon ?? 'text',
    wordBreak: 'break-word',
    forbidClick: mask !== undefined,
    duration: mask ?? (text.length > 12 ? 3000 : 2000),
    position: dialogIsUp() ? 'top' : 'middle',
  })
}

/** A toast keeps clear of a message that waits to be read. */
const dialogIsUp = () =>
  [...document.querySelectorAll<HTMLElement>('.van-dialog:not([class*="-leave-"])')].some(
    ({ style }) => style.display !== 'none',
  )

/** The masking overlay that is up; while one is, the back key waits. */
export const busyWith = shallowRef('')

export function loading(text: string, mask = true): void {
  busyWith.value = mask ? text : ''
  waiting = true
  showToast({ type: 'loading', message: text, forbidClick: mask, duration: 0, loadingType: 'spinner' })
}

/** Takes the overlay away; a toast that has taken its place stays. */
export function hideLoading(): void {
  if (waiting) closeToast()
  waiting = false
  busyWith.value = ''
}

/** Shows the overlay while the work runs and takes it away whichever way that ends. */
export async function whileLoading<T>(text: string, work: () => Promise<T>): Promise<T> {
  loading(text)
  try {
    return await work()
  } finally {
    hideLoading()
  }
}

interface Question {
  title?: string
  text: string
  confirm?: string
  cancel?: string
  confirmColour?: string
}

/** A message that waits to be read. */
export async function alert(text: string, { title = '提示', confirm = '确定' } = {}): Promise<void> {
  await message({ title, message: text, confirmButtonText: confirm })
}

/** True when the user confirms; closing or cancelling is a no. */
export function ask({ title = '提示', text, confirm = '确定', cancel = '取消', confirmColour }: Question) {
  return message({
    title,
    message: text,
    showCancelButton: true,
    confirmButtonText: confirm,
    cancelButtonText: cancel,
    confirmButtonColor: confirmColour,
  })
}

/** Takes the message that is up for a no; a new one stands in its place. */
let dismiss = () => {}

/** Back closes the message. A screen that closes under it, as a picker does when it answers, leaves it up. */
function message(options: DialogOptions): Promise<boolean> {
  dismiss()
  return new Promise((resolve) => {
    const settle = (answer: boolean) => {
      removeLayer()
      resolve(answer)
    }
    dismiss = () => settle(false)
    const removeLayer = addLayer(() => {
      closeDialog()
      settle(false)
    })
    showDialog({ closeOnPopstate: false, ...options }).then(
      () => settle(true),
      () => settle(false),
    )
  })
}
