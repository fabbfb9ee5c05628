import { declared } from '@/screens/declared'
import TableScreen from './TableScreen.vue'
import type { TableReport } from '../types'

/** A report drawn as a table, from its declaration. */
export const tableReport = declared<TableReport>(TableScreen)
