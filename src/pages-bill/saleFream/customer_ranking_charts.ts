/*
 * Draws the two column charts of the customer ranking.
 */
import { rankingCharts } from './rankingCharts'
import { customerRanking } from './rankings'

export default rankingCharts(customerRanking)
