import { list } from '@/picker/list'
import { byCodeAndName } from '@/picker/source'
import { styleAnswer } from '@/picker/style'
import { styleText, styleWords } from '@/picker/texts'
import { edition } from '@/store/login'

const editors = {
  '/pages-devovi/base/add_material_information': [2152, 2153, 2211, 2212, 2221],
  '/pages-devovi/base/add_goods_information': [2222, 2232, 2241, 2242, 2243, 2262],
}

export default list((route) => {
  const words = styleWords()
  const editor = Object.entries(editors).find(([, editions]) => editions.includes(edition()))
  const pictured = route.param('showImage') !== 'false'
  return {
    source: { file: 'Material2.sql', sort: byCodeAndName('', words.code, words.name) },
    label: words.subject,
    uncounted: true,
    mode: 'one',
    create: editor && { route: editor[0], text: '新增', whilePicking: true },
    row: (style) => styleText(style, words, pictured),
    answer: styleAnswer(route),
  }
})
