import { markRaw, shallowReactive, shallowRef, type Component } from 'vue'
import { backWhileBusy, busyWith, comesTooLate } from '@/components/dialogs'
import { hideApp, leaveApp } from '@/platform/app'
import { tellFailure } from '@/utils/failure'
import { follow } from './history'
import { topLayer } from './layers'
import { entryOf, firstRoute, loadScreen } from './registry'
import type { KnownRoute } from './routes'

/** What a screen is opened with. The query of its route is added. */
export type ScreenParams = Record<string, unknown>

/** A hook may be asynchronous, but nobody awaits it. If it fails, the user is told as of every unhandled failure. */
export type Hook = () => unknown

/** One open screen, as the frame and the screen itself see it. */
export interface OpenScreen {
  id: number
  route: string
  params: ScreenParams
  component: Component | undefined
  /** Why the screen couldn't be loaded. The frame shows it and offers to try again. */
  failure: string
  /** It has been drawn once. After that, an error no longer replaces it by a message. */
  ready: boolean
  title: string
  subtitle: string
  answer: (value: unknown) => void
  hooks: {
    show: Hook[]
    hide: Hook[]
    /** True keeps the screen open. */
    back: (() => boolean | Promise<boolean>)[]
    button: Hook | undefined
    reload: Hook | undefined
    typed: (() => boolean) | undefined
  }
}

export const screens = shallowRef<readonly OpenScreen[]>([])
let lastId = 0

export const top = () => screens.value.at(-1)

/** Opens a screen over the current one and gives its answer, or undefined when it closes without one. */
export function open<Answer = unknown>(route: KnownRoute, params: ScreenParams = {}): Promise<Answer | undefined> {
  const below = top()
  return new Promise((answer) => {
    const screen = create(route, params, answer as (value: unknown) => void)
    change([...screens.value, screen])
    runAll(below?.hooks.hide)
  })
}

/** Puts a screen in the place of the current one, whose opener gets the new screen's answer. */
export function replace(route: KnownRoute): void {
  change([...screens.value.slice(0, -1), create(route, {}, top()!.answer)])
}

/** Closes all screens and starts again at one. */
export function restart(route: KnownRoute, params: ScreenParams = {}): void {
  const closed = screens.value
  change([create(route, params, () => {})])
  closed.forEach((screen) => screen.answer(undefined))
}

/** Closes a screen with all above it. Its opener first gets the answer, then is shown. */
export function close(screen = top(), answer?: unknown): void {
  const at = screen ? screens.value.indexOf(screen) : -1
  if (at < 1) return
  const closed = screens.value.slice(at)
  change(screens.value.slice(0, at))
  closed.reverse().forEach((one) => one.answer(one === screen ? answer : undefined))
  const opener = top()
  setTimeout(() => {
    if (opener === top()) runAll(opener?.hooks.show)
  })
}

/** The screen's own button, the phone's back key, the edge swipe and the browser's back button. */
export const pressBack = async () => void (comesTooLate() || (await back()))

/** It gives up a wait, or closes what is uppermost. */
export async function back(): Promise<void> {
  const screen = top()
  if (!screen) return
  if (busyWith.value) return backWhileBusy()
  const layer = topLayer()
  if (layer) return layer()
  for (const holds of screen.hooks.back) if (await holds()) return
  if (screen !== top()) return
  if (screens.value.length > 1) close(screen)
  else await (screen.route === firstRoute ? leaveApp() : hideApp())
}

/** Whether something typed would be lost if the page were closed. */
export const holdsTyped = () => screens.value.some(({ hooks }) => hooks.typed?.())

/** Reloads the list from which the current screen was opened. Other screens below do nothing. */
export function reloadBelow(): void {
  screens.value.at(-2)?.hooks.reload?.()
}

/** The app has come back to the foreground, or has left it. */
export function inForeground(is: boolean): void {
  console.log(is ? 'App Show' : 'App Hide')
  runAll(top()?.hooks[is ? 'show' : 'hide'])
}

/**
 * A tablet may stay lit for hours, so that only a touch shows that the user is back. The screen is refreshed a moment
 * later, so that what he has touched doesn't move away from under his finger.
 */
export function touchedAfterHours(): void {
  const touched = top()
  setTimeout(() => {
    if (touched === top()) runAll(touched?.hooks.show)
  }, 500)
}

function create(path: KnownRoute, given: ScreenParams, answer: (value: unknown) => void): OpenScreen {
  const [route = '', search] = path.split('?')
  const params = { ...Object.fromEntries(new URLSearchParams(search)), ...given }
  const { title = '' } = entryOf(route)
  const screen: OpenScreen = shallowReactive({
    id: ++lastId,
    route,
    params,
    component: undefined,
    failure: '',
    ready: false,
    title,
    subtitle: '',
    answer,
    hooks: { show: [], hide: [], back: [], button: undefined, reload: undefined, typed: undefined },
  })
  void load(screen)
  return screen
}

export async function load(screen: OpenScreen): Promise<void> {
  screen.failure = ''
  try {
    screen.component = markRaw(await loadScreen(screen.route))
  } catch (error) {
    console.error(screen.route, error)
    screen.failure = '页面加载失败，请检查网络后重试'
  }
}

/** The screen has been drawn for the first time. Its set-up has registered its hooks by now. */
export function onDrawn(screen: OpenScreen): void {
  screen.ready = true
  runAll(screen.hooks.show)
}

/** An error inside a screen. If the screen was never drawn, a message takes its place; otherwise it stays as it is. */
export function onFailed(screen: OpenScreen, error: unknown): void {
  if (screen.ready) return tellFailure(error)
  console.error(screen.route, error)
  screen.failure = '页面出现异常，请返回后重试'
}

function change(next: readonly OpenScreen[]): void {
  screens.value = next
  follow({ screensAbove: next.length - 1 })
}

const runAll = (hooks: readonly Hook[] | undefined) => hooks?.forEach((hook) => hook())
