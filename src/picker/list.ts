import { declared } from '@/screens/declared'
import ListScreen from './ListScreen.vue'
import type { ListDef } from './types'

/** Makes the screen of a list or picker from its declaration. */
export const list = declared<ListDef>(ListScreen)
