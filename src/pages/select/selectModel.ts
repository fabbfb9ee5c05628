/*
 * Lets the user pick styles and say whether the opener should look for them by code or by name.
 * That choice lives in `column`: SearchedBy changes it below the list, and `answer` sends it along
 * with the picked rows.
 */
import { h, ref } from 'vue'
import type { Picked } from '@/picker/answer'
import { filterPicker } from '@/picker/filterPicker'
import { list } from '@/picker/list'
import { byCodeAndName } from '@/picker/source'
import { styleText, styleWords } from '@/picker/texts'
import SearchedBy from './SearchedBy.vue'

type Column = 'FCode' | 'FName'

/** The styles, and the column by which the opener is to look for them. */
interface PickedForSearch extends Picked {
  option: { fuzzy: false; column: Column }
}

export default list((route) => {
  const words = styleWords()
  const column = ref<Column>('FCode')
  return {
    ...filterPicker(route, words.subject, { file: 'Material2.sql', sort: byCodeAndName('', words.code, words.name) }),
    uncounted: true,
    // The value and its update handler together do what v-model does in a template.
    below: () => h(SearchedBy, { words, modelValue: column.value, 'onUpdate:modelValue': (by) => (column.value = by) }),
    row: (style) => styleText(style, words, false),
    answer: (data): PickedForSearch => ({ data, option: { fuzzy: false, column: column.value } }),
  }
})
