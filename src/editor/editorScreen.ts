import { defineComponent, h, type Component } from 'vue'
import { useScreen } from '@/screens/useScreen'
import EditorScreen from './EditorScreen.vue'
import type { Editor } from './types'

/** Undefined where the route's `kind` is none that it knows. */
type EditorOf = (kind: string) => Editor | undefined

export type EditorRoute = Component & { editorOf: EditorOf }

/** An editor of base data. One that depends on the route's `kind` or on the edition is a function. */
export function editorScreen(given: Editor | EditorOf): EditorRoute {
  const editorOf = typeof given === 'function' ? given : () => given
  const screen = defineComponent(() => {
    const editor = editorOf(useScreen().param('kind'))
    return () => h(EditorScreen, { editor })
  })
  return Object.assign(screen, { editorOf })
}
