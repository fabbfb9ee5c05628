import { declared } from '@/screens/declared'
import CardScreen from './CardScreen.vue'
import type { CardReport } from '../types'

/** A report or a bill list drawn as cards, from its declaration. */
export const cardReport = declared<CardReport>(CardScreen)
