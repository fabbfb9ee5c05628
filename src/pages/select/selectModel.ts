import type { Picked } from '@/picker/answer'
import { filterPicker } from '@/picker/filterPicker'
import { list } from '@/picker/list'
import { byCodeAndName } from '@/picker/source'
import { styleText, styleWords } from '@/picker/texts'

/** The styles, and the column by which the opener is to look for them. */
interface PickedForSearch extends Picked {
  option: { fuzzy: false; column: 'FCode' | 'FName' }
}

export default list((route) => {
  const words = styleWords()
  return {
    ...filterPicker(route, words.subject, { file: 'Material2.sql', sort: byCodeAndName('', words.code, words.name) }),
    uncounted: true,
    options: [`按${words.code}查询`, `按${words.name}查询`],
    row: (style) => styleText(style, words, false),
    answer: (data, option): PickedForSearch => ({
      data,
      option: { fuzzy: false, column: option === 0 ? 'FCode' : 'FName' },
    }),
  }
})
