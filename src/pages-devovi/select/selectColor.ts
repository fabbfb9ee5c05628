/*
 * Picks one colour and answers with its key, code and name under the field names that a bill line
 * uses.
 */
import { lineAnswer } from '@/picker/lineAnswer'
import { list } from '@/picker/list'
import { byCodeAndName } from '@/picker/source'

export default list((route) => ({
  source: { file: 'Color.sql', sort: byCodeAndName('颜色') },
  label: '颜色',
  uncounted: true,
  mode: 'one',
  answer: lineAnswer(route, ({ FKey, FCode, FName }) => ({ colorKey: FKey, colorCode: FCode, colorName: FName })),
}))
