import { declared } from '@/screens/declared'
import ListScreen from './ListScreen.vue'
import type { ListDef } from './types'

/** A list or picker at its route, from its declaration. */
export const list = declared<ListDef>(ListScreen)
