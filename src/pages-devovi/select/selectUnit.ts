/*
 * Picks a unit and answers with its name alone, as FuseUnit.
 */
import { lineAnswer } from '@/picker/lineAnswer'
import { list } from '@/picker/list'

export default list((route) => ({
  source: { file: 'Units.sql' },
  label: '单位',
  uncounted: true,
  mode: 'one',
  answer: lineAnswer(route, ({ FName }) => ({ FuseUnit: FName })),
}))
