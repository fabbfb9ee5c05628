import { closeDialog, showDialog, showToast, type DialogOptions } from 'vant'
import 'vant/es/dialog/style/index'
import 'vant/es/toast/style/index'
import { computed, shallowRef } from 'vue'
import { addLayer } from '@/screens/layers'
import { unlessAbandoned } from '@/utils/waiting'

/** A short message. The success icon says that something was done. With `mask`, no tap counts for so many ms. */
export function toast(text: string, icon?: 'success', mask?: number): void {
  showToast({
    message: text,
    type: icon ?? 'text',
    wordBreak: 'break-word',
    forbidClick: mask !== undefined,
    duration: mask ?? (text.length > 12 ? 3000 : 2000),
    // At the top it doesn't cover a dialog that waits for its answer.
    position: messages.length ? 'top' : 'middle',
  })
}

/** All that the user waits for. `WaitOverlay.vue` shows the newest. */
export const waits = shallowRef<readonly { text: string; mask: boolean; giveUp?: () => void }[]>([])

const masking = computed(() => waits.value.filter(({ mask }) => mask).at(-1))

/** The text of the masking overlay that is up; '' if there is none. */
export const busyWith = computed(() => masking.value?.text ?? '')

/** Whether back ends that wait. */
export const canBeGivenUp = computed(() => masking.value?.giveUp !== undefined)

/** Back, while the app is masked: it closes a message, or else gives up the wait, unless a write is awaited. */
export const backWhileBusy = () => (dismiss ?? masking.value?.giveUp)?.()

/**
 * Shows the overlay until the function that it returns is called. It masks the app, unless it gets the signal of a
 * screen or a login: then the user can go on and leave, and the overlay goes when the signal is aborted.
 */
export function loading(text: string, signal?: AbortSignal, giveUp?: () => void): () => void {
  const wait = { text, mask: !signal, giveUp }
  waits.value = [...waits.value, wait]
  const end = () => void (waits.value = waits.value.filter((other) => other !== wait))
  signal?.addEventListener('abort', end, { once: true })
  return end
}

/** Shows the overlay while the work runs. With a signal it doesn't mask the app. */
export async function whileLoading<T>(text: string, work: () => Promise<T>, signal?: AbortSignal): Promise<T> {
  const end = loading(text, signal)
  try {
    return await work()
  } finally {
    end()
  }
}

/** In milliseconds. Nobody sees a wait, or its end, and acts on that sooner. */
const reaction = 300

let endOfWait = -Infinity

/** Back is pressed too late to give up a wait: it has just ended. */
export const comesTooLate = () => performance.now() - endOfWait < reaction

/** The same for work that can take long and changes nothing by itself, such as a download. Back gives it up. */
export function unlessGivenUp<T>(text: string, work: (signal: AbortSignal) => Promise<T>): Promise<T> {
  const waiting = new AbortController()
  const begun = performance.now()
  const end = loading(text, undefined, () => {
    waiting.abort()
    toast('已取消')
  })
  return unlessAbandoned(waiting.signal, work(waiting.signal)).finally(() => {
    end()
    if (performance.now() - begun > reaction) endOfWait = performance.now()
  })
}

interface Question {
  title?: string
  text: string
  confirm?: string
  cancel?: string
  confirmColour?: string
}

/** A message that waits until it is read. If twenty requests fail for the same reason, it is shown only once. */
export async function alert(text: string, { title = '提示', confirm = '确定' } = {}): Promise<void> {
  const same = messages.find(
    ({ options }) => !options.showCancelButton && options.title === title && options.message === text,
  )
  await (same?.answer ?? inTurn({ title, message: text, confirmButtonText: confirm }))
}

/** True when the user confirms; closing or cancelling is a no. */
export function ask({ title = '提示', text, confirm = '确定', cancel = '取消', confirmColour }: Question) {
  return inTurn({
    title,
    message: text,
    showCancelButton: true,
    confirmButtonText: confirm,
    cancelButtonText: cancel,
    confirmButtonColor: confirmColour,
  })
}

/** The message that is up, and those that wait behind it. */
const messages: { options: DialogOptions; answer: Promise<boolean> }[] = []

function inTurn(options: DialogOptions): Promise<boolean> {
  const before = messages.at(-1)?.answer
  const answer = (before ? before.then(() => show(options)) : show(options)).finally(() => messages.shift())
  messages.push({ options, answer })
  return answer
}

/** Closes the message that is up; a question is then answered with no. */
let dismiss: (() => void) | undefined

/** Back closes the message. It stays when the screen under it closes, as a picker does when something is picked. */
function show(options: DialogOptions): Promise<boolean> {
  return new Promise((resolve) => {
    const settle = (answer: boolean) => {
      if (dismiss === close) dismiss = undefined
      removeLayer()
      resolve(answer)
    }
    const close = () => {
      closeDialog()
      settle(false)
    }
    dismiss = close
    const removeLayer = addLayer(close)
    // `destroyOnClose` gives each message new buttons, so that a second tap on those of the last one doesn't answer it.
    showDialog({ closeOnPopstate: false, destroyOnClose: true, ...options }).then(
      () => settle(true),
      () => settle(false),
    )
  })
}
