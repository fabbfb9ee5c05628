/*
 * Picks one style, named in the words that styleWords() gives. New goods can be added only where
 * the edition has a goods form, as `create` is otherwise falsy.
 */
import { list } from '@/picker/list'
import { byCodeAndName } from '@/picker/source'
import { styleAnswer } from '@/picker/style'
import { styleText, styleWords } from '@/picker/texts'
import { edition, goodsIn } from '@/store/login'

export default list((route) => {
  const words = styleWords()
  const goods = goodsIn(edition())
  // Only the text 'false' turns pictures off; a route without the parameter keeps them.
  const pictured = route.param('showImage') !== 'false'
  return {
    source: { file: 'Material2.sql', sort: byCodeAndName('', words.code, words.name) },
    label: words.subject,
    uncounted: true,
    mode: 'one',
    create: goods && { route: `/pages-devovi/base/add_${goods}_information`, text: '新增', whilePicking: true },
    row: (style) => styleText(style, words, pictured),
    answer: styleAnswer(route),
  }
})
