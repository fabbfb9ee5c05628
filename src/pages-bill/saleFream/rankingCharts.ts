import { declared } from '@/screens/declared'
import ChartScreen from './ChartScreen.vue'
import type { Ranking } from './rankings'

/** A ranking drawn as two column charts. */
export const rankingCharts = declared<Ranking>(ChartScreen)
