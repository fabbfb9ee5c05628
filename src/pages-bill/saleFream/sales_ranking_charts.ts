/*
 * Draws the two column charts of the goods ranking.
 */
import { rankingCharts } from './rankingCharts'
import { goodsRanking } from './rankings'

export default rankingCharts(goodsRanking)
