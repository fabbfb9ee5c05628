import { inject, type InjectionKey } from 'vue'
import { close, type Hook, type OpenScreen, type ScreenParams } from './stack'

export const screenKey: InjectionKey<OpenScreen> = Symbol('screen')

/**
 * The open screen that the calling component belongs to. Hooks are given during set-up and end with the screen.
 */
export function useScreen() {
  const screen = inject(screenKey)
  if (!screen) throw new Error('useScreen outside a screen')
  const { hooks } = screen
  return {
    route: screen.route,
    params: screen.params as Readonly<ScreenParams>,
    /** A parameter of the route as text; '' when it is missing. */
    param: (name: string) => String(screen.params[name] ?? ''),
    setTitle(title: string, subtitle = '') {
      screen.title = title
      screen.subtitle = subtitle
    },
    /** When the screen is first shown, when one above it closes, and when the user comes back to the app. */
    onShow: (hook: Hook) => void hooks.show.push(hook),
    /** When another screen opens over it, and when the app leaves the foreground. */
    onHide: (hook: Hook) => void hooks.hide.push(hook),
    /** Back is pressed; true keeps the screen open. */
    onBack: (holds: () => boolean | Promise<boolean>) => void hooks.back.push(holds),
    /** Says whether the screen holds something typed. If so, a browser asks before it closes the page. */
    onClosing: (typed: () => boolean) => void (hooks.typed = typed),
    /** The icon button in the navigation bar. */
    onButton: (hook: Hook) => void (hooks.button = hook),
    /** A bill or record opened from this list was saved, audited or deleted. */
    onReload: (hook: Hook) => void (hooks.reload = hook),
    /** Replaces the screen by a message with 重试, which sets it up anew. */
    fail: (text: string) => void (screen.failure = text),
    /** Closes the screen; its opener gets the answer. */
    close: (answer?: unknown) => close(screen, answer),
  }
}
