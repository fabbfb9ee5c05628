import { defineComponent, h, type Component } from 'vue'
import { useScreen } from '@/screens/useScreen'
import EditorScreen from './EditorScreen.vue'
import type { Editor } from './types'

/** Gives undefined when the editor doesn't know the route's `kind`. */
type EditorOf = (kind: string) => Editor | undefined

export type EditorRoute = Component & { editorOf: EditorOf }

/** Makes the screen of an editor. Pass a function where the editor depends on the route's `kind` or on the edition. */
export function editorScreen(given: Editor | EditorOf): EditorRoute {
  const editorOf = typeof given === 'function' ? given : () => given
  const screen = defineComponent(() => {
    const editor = editorOf(useScreen().param('kind'))
    return () => h(EditorScreen, { editor })
  })
  return Object.assign(screen, { editorOf })
}
